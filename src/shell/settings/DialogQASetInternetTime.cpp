/*
 * Fills two fields with a day and a time and reads them back on SetQADateTime. A valid entry is
 * saved with the player and turns the TimeManager_; a wrong one changes only the message, and the
 * button stays for another try.
 */
#include "shell/settings/DialogQASetInternetTime.h"

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Services.h"

namespace tumbro {

Type DialogQASetInternetTime::Describe() {
  using D = DialogQASetInternetTime;
  return Described<D>(
      "DialogQASetInternetTime",
      {Field("txtDateTime", &D::txtDateTime), Field("inputTextDate", &D::inputTextDate),
       Field("inputTextTime", &D::inputTextTime), Field("btn", &D::btn), Field("txtMessage", &D::txtMessage)},
      {Operation("SetQADateTime", &D::SetQADateTime)}, TypeOf<Dialog>());
}

void DialogQASetInternetTime::Started() {
  constexpr size_t dateLetters = 10, timeBegins = 11, timeLetters = 5;
  DateTime set = Player().qA_DateTime;
  // The minimum stands for a time that was not set, and then the fields begin with the present.
  std::string text = (set.IsMinimum() ? DateTime::Now() : set).ToText();
  inputTextDate->text = text.substr(0, dateLetters);
  inputTextTime->text = text.substr(timeBegins, timeLetters);
  txtDateTime->SetText("Server Time:\n" + inputTextDate->text + '\n' + inputTextTime->text);
  btn->SetActive(true);
  txtMessage->node->SetActive(false);
}

void DialogQASetInternetTime::SetQADateTime() {
  auto time = DateTime::FromText(inputTextDate->text + 'T' + inputTextTime->text + ":00");
  txtMessage->node->SetActive(true);
  txtMessage->SetText(time ? "The time is set." : "A day is 2026-01-31, a time 12:00.");
  if (!time) return;
  time->kind = DateTime::Kind::Local;
  Player().qA_DateTime = *time;
  SavePlayer();
  The<TimeManager_>().Turn(*time);
  btn->SetActive(false);
}

}  // namespace tumbro
