/*
 * Explains the currencies on a tap and remembers which explanation has been read. The button opens
 * a dialog and then sets a flag in Preferences, from which Started decides whether the mark still
 * shows. The bubble shows its text in place and fades out on a timer. Both get the shamo's texts
 * through WithShamoPicture, and show nothing when it returns nothing.
 */
#include "hud/display/WisdomInfo.h"

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/DialogInfo.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {
namespace {

const char* ReadKey(int32_t infoType) {
  // The flag belongs to the type and not to the button, so buttons of one type share it. Any type
  // other than 0 uses the wisdom key.
  return infoType == 0 ? "shamo_MessageRead" : "wisdom_MessageRead";
}

}  // namespace

std::optional<std::string> WithShamoPicture(std::string_view key) {
  std::string text = Texts::Get(key);
  size_t open = text.find('['), close = text.find(']');
  // The first bracket of each kind counts, and a closing one that stands before the opening one
  // makes the text unusable.
  if (open == text.npos || close == text.npos || close < open) {
    LogError("the " + std::string(key) + " is not readable in the language " + The<Texts>().Language());
    return {};
  }
  // Both brackets go too: in "Win[x]now" they stand at 3 and 5, so three characters are replaced
  // and "Win <sprite=0> now" comes out.
  return text.replace(open, close - open + 1, " <sprite=0> ");
}

Type WisdomInfo::Describe() {
  return Described<WisdomInfo>("WisdomInfo",
                               {Field("infoType", &WisdomInfo::infoType), Field("Icon", &WisdomInfo::icon)},
                               {Operation("WisdomInfoClick", &WisdomInfo::WisdomInfoClick),
                                Operation("ShamoInfoClick", &WisdomInfo::ShamoInfoClick)});
}

void WisdomInfo::Started() {
  if (icon && The<Preferences>().GetInt(ReadKey(infoType)) == 1) icon->SetActive(false);
}

void WisdomInfo::NoteRead() {
  // The key follows infoType and not the click that was made, so infoType has to match the
  // operation that the button is wired to.
  The<Preferences>().SetInt(ReadKey(infoType), 1);
  The<Preferences>().Save();
  if (icon) icon->SetActive(false);
}

void WisdomInfo::WisdomInfoClick() {
  if (Tell(Texts::Get("txt_TotemPointExplanation"))) NoteRead();
}

void WisdomInfo::ShamoInfoClick() {
  auto text = WithShamoPicture("txt_ShamoExplanation");
  if (!text) return;
  auto* dialog = UILoader::Instance().PushDialog<DialogInfo_ShamoExplanation>(UIPrefabs::panelInfo_shamoExplantion);
  // Without a dialog the player has read nothing, so the mark stays.
  if (!dialog) return;
  dialog->SetText(*text);
  NoteRead();
}

Type ShamoAmplifierExplanationBubble::Describe() {
  using Bubble = ShamoAmplifierExplanationBubble;
  return Described<Bubble>(
      "ShamoAmplifierExplanationBubble",
      {Field("text", &Bubble::text), Field("DurationBeforeDisappear", &Bubble::durationBeforeDisappear),
       Field("DisapearingTime", &Bubble::disapearingTime)},
      {Operation("Show", &Bubble::Show)});
}

void ShamoAmplifierExplanationBubble::Started() {
  node->Get<FadeGroup>()->alpha = 0;
  auto explained = WithShamoPicture("txt_UIShamoMultiplierInfo");
  bug = !explained;
  if (explained) text->SetText(*explained);
}

void ShamoAmplifierExplanationBubble::Show() {
  if (bug) return;
  // A tap during the fade or the wait starts afresh: the fade is stopped and the old timer
  // dropped, or it would hide the bubble too early. By default it stands for 3 seconds and fades
  // for .5.
  The<Tweens>().Cancel(*this);
  node->Get<FadeGroup>()->alpha = 1;
  CancelAllCalls();
  After(durationBeforeDisappear, [this] { Disappear(); });
}

void ShamoAmplifierExplanationBubble::Disappear() {
  The<Tweens>().To(*this, node->Get<FadeGroup>()->alpha, 0, disapearingTime).Named("disapearing");
}

}  // namespace tumbro
