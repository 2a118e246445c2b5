/*
 * Decides whether an arrow of the guide is wanted, from the FTUEManager's step and the upgrade
 * state of the arrow's building. Moves of the guide and changes of an element both lead to Show(),
 * which tells the Guide on the same node and holds or releases the Attention to match.
 */
#include "village/guide/FTUEArrow.h"

#include "platform/base/Services.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/Guide.h"
#include "village/VillageNews.h"
#include "village/buildings/TribeElements.h"
#include "village/guide/FTUEManager.h"
#include "village/tribe/Tribe.h"

namespace tumbro {

Type FTUEArrow::Describe() {
  return Described<FTUEArrow>("FTUEArrow",
                              {Field("arrow", &FTUEArrow::arrow), Field("onButton", &FTUEArrow::onButton)});
}

void FTUEArrow::Started() {
  The<VillageNews>().guideMoved.Add(*this, [this] { Show(); });
  The<VillageNews>().elementChanged.Add(*this, [this](auto&, auto) { Show(); });
  Show();
}

void FTUEArrow::PointAt(TribeElements& wanted) {
  building = wanted;
  Show();
}

bool FTUEArrow::LeadsOn() const {
  FTUEManager& guide = The<FTUEManager>();
  int step = guide.GetFTUEstep();
  // Without a building the answer is no, so Started() may run before PointAt().
  if (!building || building->myTribe->Id() > 0 || !guide.ShowsArrows(step)) return false;
  UpgradeUIState state = building->upgradeManager.GetUpgradeUIState();
  bool ready = state == UpgradeUIState::ReadyToUpgrade;
  bool house = building->AreYou(elementsType::shamanHouse);
  switch (step) {
    case 0:
      return house && ready;
    case 2:
      // This step asks for a tap on the house itself, so the arrow on the menu's button stays
      // away.
      return house && !onButton && state != UpgradeUIState::Upgrading;
    case 3:
      return building->AreYou(elementsType::totemPillar) && ready;
    default:
      return false;  // the builders are at work
  }
}

void FTUEArrow::Show() {
  bool leads = LeadsOn();
  node->Get<Guide>()->Want(leads);
  // Like a dialog, it wants the player for itself: nothing else pops up meanwhile.
  if (leads) The<Attention>().Hold(*this, Attention::Lessons);
  if (!leads) The<Attention>().Release(*this);
}

void FTUEArrow::BecameDisabled() {
  // Show() releases the hold only when it runs again, so a disabled arrow has to give it up here.
  The<Attention>().Release(*this);
}

}  // namespace tumbro
