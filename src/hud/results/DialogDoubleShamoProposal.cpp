/*
 * Reports the player's answer to the shamo counter once the dialog is hidden: watchAdButton notes
 * a yes before hiding, and closing in another way means no.
 */
#include "hud/results/DialogDoubleShamoProposal.h"

namespace tumbro {

Type DialogDoubleShamoProposal::Describe() {
  using D = DialogDoubleShamoProposal;
  return Described<D>("DialogDoubleShamoProposal", {Field("textInfo", &D::textInfo)},
                      {Operation("watchAdButton", &D::watchAdButton)}, TypeOf<Dialog>());
}

void DialogDoubleShamoProposal::OnDialogEnabled() {
  AddOnHideCompleteAction([this] {
    if (shamoCounter) watches_ ? shamoCounter->ShowAd() : shamoCounter->ActWithAdResult(false);
  });
}

void DialogDoubleShamoProposal::watchAdButton() {
  // Once the dialog is closing, its answer stands.
  if (isHiding) return;
  watches_ = true;
  Hide();
}

}  // namespace tumbro
