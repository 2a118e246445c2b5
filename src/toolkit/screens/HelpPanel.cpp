/*
 * Switches a panel's node on and off for two independent components; on showing, the panel also
 * springs up to its full size.
 */
#include "toolkit/screens/HelpPanel.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"

namespace tumbro {

Type GamePlayHelp::Describe() {
  using H = GamePlayHelp;
  return Described<H>("GamePlayHelp",
                      {Field("pnlOfferHelp", &H::pnlOfferHelp), Field("canShowAgain", &H::canShowAgain)},
                      {Operation("PopHelp", &H::PopHelp)});
}

void GamePlayHelp::PopHelp() {
  if (!canShowAgain) return;
  pnlOfferHelp->SetActive(true);
  // Set back at each showing: the last tween ended at 1, and from there nothing would be seen to
  // grow.
  pnlOfferHelp->place.scale = {.6f, .6f};
  The<Tweens>().ScaleTo(*pnlOfferHelp, {1, 1}, .5f).Eased(ease::OutElastic);
}

Type HideMyPanel::Describe() {
  return Described<HideMyPanel>("HideMyPanel", {Field("MyPanel", &HideMyPanel::MyPanel)},
                                {Operation("PleaseHide", &HideMyPanel::PleaseHide)});
}

}  // namespace tumbro
