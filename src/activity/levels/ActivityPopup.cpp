/*
 * Gives the popups of the activity mode one way to open and to close. Confirming or closing only
 * notes the decision and starts the hiding; the callback that acts on it runs when the popup has
 * gone.
 */
#include "activity/levels/ActivityPopup.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

constexpr float seconds = .2f;

}  // namespace

Type ActivityPopup::Describe() {
  return Described<ActivityPopup>("ActivityPopup", {}, {Operation("Confirm", &ActivityPopup::Confirm)},
                                  TypeOf<Dialog>());
}

void ActivityPopup::Back() {
  MayClose() ? Hide() : Confirm();
}

void ActivityPopup::Leave(bool confirmed) {
  // A second tap during the hiding must not change what was decided.
  if (isHiding) return;
  confirmed_ = confirmed;
  Hide();
}

void ActivityPopup::OnDialogEnabled() {
  The<BoardLock>().Hold(*this, BoardLock::Play);
  // Reads confirmed_ when the hiding is complete, not now. Back hides without setting it, so it
  // keeps its initial false and counts as closing.
  AddOnHideCompleteAction([this] { confirmed_ ? OnConfirmAnimComplete() : OnCloseAnimComplete(); });
}

void ActivityPopup::ScaleAnimationIn() {
  Fade(1, seconds / 2);
  animationPart->place.scale = {0, 0};
  The<Tweens>().ScaleTo(*animationPart, {1, 1}, seconds).Eased(ease::OutBack).OnComplete([this] {
    StartEndActionRun();
  });
}

void ActivityPopup::ScaleAnimationOut() {
  // The popup may be closed while it still grows, and two tweens would then pull at the same
  // scale.
  The<Tweens>().Cancel(*animationPart);
  Fade(0, seconds);
  The<Tweens>().ScaleTo(*animationPart, {0, 0}, seconds).Eased(ease::InBack).OnComplete([this] { HideAndCleanUp(); });
}

}  // namespace tumbro
