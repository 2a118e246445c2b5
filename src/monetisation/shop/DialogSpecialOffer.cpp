/*
 * Fills the offer dialog each time it is enabled, choosing basket and title by the player's active
 * pack and writing the time that is left.
 */
#include "monetisation/shop/DialogSpecialOffer.h"

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/files/Texts.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {

Type DialogSpecialOffer::Describe() {
  using D = DialogSpecialOffer;
  return Described<D>("DialogSpecialOffer",
                      {Field("pnlSpecialOffer_PackS", &D::pnlSpecialOffer_PackS),
                       Field("pnlSpecialOffer_PackM", &D::pnlSpecialOffer_PackM), Field("title", &D::title),
                       Field("txtCountDown", &D::txtCountDown)},
                      {}, TypeOf<Dialog>());
}

void DialogSpecialOffer::OnDialogEnabled() {
  const UserPref& player = Player();
  // Every pack name other than "WelcomeOffer", an empty one included, shows the second basket and
  // its title.
  bool welcome = player.activeOfferPack == "WelcomeOffer";
  pnlSpecialOffer_PackS->SetActive(welcome);
  pnlSpecialOffer_PackM->SetActive(!welcome);
  title->SetText(Texts::Get(welcome ? "txt_WelcomeBasket" : "txt_SpecialBasket"));
  // Worked out once for each opening; the text does not tick while the dialog stays open.
  Ticks left = player.welcomeOfferEndDate - The<TimeManager_>().GetUtcTime();
  txtCountDown->SetText(UtilityTumbro::ConvertTimeSpanToDayHourMinute(left));
}

}  // namespace tumbro
