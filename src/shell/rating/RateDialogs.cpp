/*
 * Runs the two steps of the rating request. The first dialog takes a tap on a heart, fills the row
 * up to it, then reports the count and hands it to RateDialogManager. The second is set up through
 * Initialize and offers either the store or a letter to support. Its answers go through Close,
 * which hides, reports and, unless the answer was LATER, tells the manager that the matter is
 * settled.
 */
#include "shell/rating/RateDialogs.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "shell/rating/RateDialogManager.h"
#include "toolkit/services/Contact.h"

namespace tumbro {
namespace {

using Result = DORevora::RatePopupResult;
using CloseType = DORevora::RatePopupCloseType;

void Fill(Node& heart) {
  heart.Get<Image>()->sprite = "ui/heart-on"_picture;
}

void ShowAnimation(Node& heart) {
  constexpr float small = .2f, seconds = .6f;
  Fill(heart);
  heart.place.scale = {small, small};
  The<Tweens>().ScaleTo(heart, {1, 1}, seconds).Eased(ease::OutElastic);
}

}  // namespace

void ReportRating(const std::string& step, int hearts, Result result, CloseType closeType) {
  constexpr int version = 1;
  // Print reads the value through a pointer, so the style needs a variable of its own.
  auto type = The<RateDialogManager>().Type_();
  The<DORevora>().LogRate(step, TypeOf<RateDialogManager::TypeStyle>()->Print(&type), hearts, result, version,
                          closeType);
}

Type RateAppFirstDialog::Describe() {
  return Described<RateAppFirstDialog>("RateAppFirstDialog", {Field("HeartGroup", &RateAppFirstDialog::HeartGroup)},
                                       {Operation("Choose", &RateAppFirstDialog::Choose)}, TypeOf<Dialog>());
}

void RateAppFirstDialog::Created() {
  // The manager hears of the dialog as soon as it exists, whether or not a heart is chosen later.
  The<RateDialogManager>().SetStateOnShowFirstDialog();
}

void RateAppFirstDialog::Back() {
  // Once a heart is chosen the way back is shut, because the delayed steps in Choose still have to
  // report and close.
  if (heartCount == 0) Hide();
}

void RateAppFirstDialog::Choose(int heart) {
  constexpr float apart = .06f, hop = 26, stays = .5f, covered = .2f;
  // A count above 0 also serves as a lock: a further tap can't change the hearts or start a second
  // report during the wait.
  if (heartCount > 0 || IsHiding()) return;
  heartCount = heart + 1;
  // A tap on heart 2 makes the count 3, so children 0, 1 and 2 hop after 0, .06 and .12 seconds,
  // and each fills only as its own hop begins.
  for (int i = 0; i < heartCount; ++i) {
    Node& each = *HeartGroup->Children()[i];
    The<Tweens>().PunchPosition(each, {0, hop}, .4f).Delayed(apart * float(i)).OnStart([&each] { Fill(each); });
  }
  After(stays, [this] {
    ReportRating("CLICK", heartCount, Result::NONE, CloseType::FIRST_INTERFACE);
    The<RateDialogManager>().OnSeenDialog(heartCount);
    After(covered, [this] { HideAndCleanUp(); });  // the game stays dark between them
  });
}

Type RateAppSecondDialog::Describe() {
  using D = RateAppSecondDialog;
  return Described<D>("RateAppSecondDialog",
                      {Field("message", &D::message), Field("HeartGroup", &D::HeartGroup), Field("letter", &D::letter),
                       Field("rate", &D::rate), Field("support", &D::support)},
                      {Operation("RateClicked", &D::RateClicked), Operation("SupportClicked", &D::SupportClicked),
                       Operation("RateNotNow", &D::RateNotNow)},
                      TypeOf<Dialog>());
}

void RateAppSecondDialog::Initialize(bool Happy, int hearts) {
  myType = Happy ? CloseType::INTERFACE_4_5 : CloseType::INTERFACE_1_3;
  countOfHeart = hearts;
  message->SetText(Texts::Get(Happy ? "txt_RateUs_v2_StepGood_GP_Desc" : "txt_RateUs_v2_StepBad_Desc"));
  for (auto& part : {HeartGroup, rate}) part->SetActive(Happy);
  for (auto& part : {letter, support}) part->SetActive(!Happy);
  // The group needs at least as many children as there are hearts.
  for (int i = 0; i < hearts; ++i) ShowAnimation(*HeartGroup->Children()[i]);
}

// The dialog is gone whatever happens after it.
void RateAppSecondDialog::Close(Result result) {
  // Hiding comes first, so that the IsHiding checks in the three handlers turn away a further tap.
  Hide();
  ReportRating("CLOSE", countOfHeart, result, myType);
  if (result != Result::LATER) The<RateDialogManager>().Complete();
}

void RateAppSecondDialog::RateClicked() {
  if (IsHiding()) return;
  Close(Result::GO_TO_STORE);
  The<RateDialogManager>().ShowInAppReview();
}

void RateAppSecondDialog::SupportClicked() {
  if (IsHiding()) return;
  Close(Result::SEND_FEEDBACK);
  WriteToSupport("Tumbro");
}

void RateAppSecondDialog::RateNotNow() {
  if (!IsHiding()) Close(Result::LATER);
}

}  // namespace tumbro
