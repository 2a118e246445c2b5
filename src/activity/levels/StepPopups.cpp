/*
 * Offers more steps for gems when a level has run out of them. StepOffer fills in the offer and
 * handles the purchase, and the two subclasses supply the words, the report counter and what
 * follows on closing. Turning down Plus5StepPopup opens PersuadePopup; turning that down reports
 * the level's end and goes home.
 */
#include "activity/levels/StepPopups.h"

#include "activity/levels/ActivityMainGame.h"
#include "activity/levels/ActivityPopups.h"
#include "analytics/DORevora.h"
#include "engine/outside/CanvasManager.h"
#include "engine/scene/MonsterMood.h"
#include "engine/state/GameData.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type StepOffer::Describe() {
  using P = StepOffer;
  return Described<P>("StepOffer",
                      {Field("StepNumText", &P::StepNumText), Field("DiamondNumText", &P::DiamondNumText),
                       Field("TargetIconContainer", &P::TargetIconContainer), Field("message", &P::message)},
                      {}, TypeOf<ActivityPopup>());
}

void StepOffer::OnDialogEnabled() {
  ActivityPopup::OnDialogEnabled();
  const ActivityMainGame& level = The<ActivityMainGame>();
  const PlusStep5Config& offer = level.GetCurrentPlusStep5Config();
  // The label and the goal list are optional, as not every offer's template needs them; price and
  // message must be there.
  if (StepNumText) StepNumText->SetText("+" + ShownNumber(offer.stepNum));
  DiamondNumText->SetText(ShownNumber(offer.price));
  message->SetText(Words(level.Referee().NearlyComplete()));
  if (TargetIconContainer) ShowGoals(*TargetIconContainer, level.Referee(), GoalNumbers::Remaining);
  ShowMonster(MonsterMood::Hungry);
}

void StepOffer::Confirm() {
  // A second press while the popup is hiding would buy again.
  if (isHiding) return;
  ActivityMainGame& level = The<ActivityMainGame>();
  int32_t price = level.GetCurrentPlusStep5Config().price;
  // When the purchase fails, the gem dialog opens and the base Confirm isn't reached, so this
  // offer isn't confirmed and its counter stays as it was.
  if (!level.BuySteps()) return The<CanvasManager>().ShowBuyGemModal("Activity_Game", price);
  // Bought returns a reference into the reports, so this raises the counter of whichever offer was
  // accepted.
  ++Bought();
  ShowMonster(MonsterMood::Awake);
  ActivityPopup::Confirm();
}

Type Plus5StepPopup::Describe() {
  return Described<Plus5StepPopup>("Plus5StepPopup", {Field("PlusStepIcon", &Plus5StepPopup::PlusStepIcon)}, {},
                                   TypeOf<StepOffer>());
}

void Plus5StepPopup::OnDialogEnabled() {
  StepOffer::OnDialogEnabled();
  The<SoundTrigger>().PlayActivityModePlusStepPopupOpen();
  // The icon starts at nothing, waits 0.2 seconds and grows for 0.35, so it has its full size
  // after 0.55.
  PlusStepIcon->place.scale = {0, 0};
  The<Tweens>().ScaleTo(*PlusStepIcon, {1, 1}, .35f).Delayed(.2f).Eased(ease::OutBack);
}

// The level isn't reported as ended here, because the second offer can still continue it.
void Plus5StepPopup::OnCloseAnimComplete() {
  OpenPersuadePopup();
}

std::string Plus5StepPopup::Words(bool nearlyThere) const {
  return Texts::Get(nearlyThere ? "txt_FewToGo" : "txt_StillToGo");
}

int32_t& Plus5StepPopup::Bought() const {
  return The<DORevora>().levelEndAdd5Step1;
}

// No fields of its own: everything it shows is filled in by StepOffer.
Type PersuadePopup::Describe() {
  return Described<PersuadePopup>("PersuadePopup", {}, {}, TypeOf<StepOffer>());
}

void PersuadePopup::OnCloseAnimComplete() {
  The<DORevora>().LogActivityLevelEnd(0, The<ActivityMainGame>().Referee().stepNumberCurrent);
  // Cleared on the way out, after the report has read the remaining steps.
  The<GameData>().activity.showPlus5Popup = false;
  The<GUIEventListener>().GoHome();
}

std::string PersuadePopup::Words(bool nearlyThere) const {
  return Texts::Get(nearlyThere ? "txt_StepsPersuade" : "txt_PieceMissingInfo");
}

int32_t& PersuadePopup::Bought() const {
  return The<DORevora>().levelEndAdd5Step2;
}

}  // namespace tumbro
