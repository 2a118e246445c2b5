/*
 * Registers the dialog's two analytics reports when it is enabled, and moves it out sideways.
 */
#include "monetisation/presents/DialogPiggyBank.h"

#include "analytics/DORevora.h"
#include "platform/base/Services.h"
#include "platform/motion/Ease.h"

namespace tumbro {

void DialogPiggyBank::OnDialogEnabled() {
  SetOnStartEndAction([] { The<DORevora>().LogPiggyBankClick(true); });
  AddOnHideCompleteAction([] { The<DORevora>().LogPiggyBankClick(false); });
}

void DialogPiggyBank::MoveAnimationOut() {
  constexpr float aside = -700, seconds = .5f;
  Fade(0, seconds);
  // Hiding waits for the end of the slide, so the dialog lasts through its half second of
  // movement.
  Slide(animationPart->place.position.x, aside, seconds, ease::InBack, [this] { HideAndCleanUp(); });
}

}  // namespace tumbro
