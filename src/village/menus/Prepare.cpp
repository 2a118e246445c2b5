/*
 * Makes the village's components known to the templates and connects its menus and guide to the
 * news. PrepareMenus does this once for the whole village; from then on an opened element brings
 * up its menu, a shown tribe gets its guide arrows, and a move of the guide ends the invitation.
 * The handlers are plain functions, so no component has to exist for them to be called.
 */
#include "village/menus/Prepare.h"

#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/Guide.h"
#include "village/VillageNews.h"
#include "village/announcer/AnnouncerRemark.h"
#include "village/figures/InfoMenuScripts.h"
#include "village/figures/NeedsPresentors.h"
#include "village/figures/TribeElementUnderMenu.h"
#include "village/figures/TribeElementUpgradeBar.h"
#include "village/guide/FTUEArrow.h"
#include "village/guide/FTUEManager.h"
#include "village/guide/TribeFTUECheck.h"
#include "village/menus/ButtonShowOverallTribeInfo.h"
#include "village/menus/LevelInfoPresentorMenu.h"
#include "village/menus/TribeAllElmentsPanel.h"
#include "village/menus/TribeElementProgressionTab.h"
#include "village/menus/UpgradeRequirementsElement.h"
#include "village/tribe/Tribe.h"

namespace tumbro {
namespace {

// The guide's arrows stand at the buildings that its steps lead to.
void PlaceGuide(Tribe& tribe) {
  // Tribes with an id above 0 get no arrows.
  if (tribe.Id() > 0) return;
  for (elementsType kind : {elementsType::shamanHouse, elementsType::totemPillar}) {
    TribeElements* building = tribe.Find(kind);
    // A tribe may lack one of the two buildings; the other still gets its arrow.
    if (!building) continue;
    Node& guide = The<Templates>().Make("village/Guide"_template, *building->node);
    // The path is looked up below the building's node, so it has to match the names in the
    // building's own template.
    guide.Get<Guide>()->others = building->node->Child("foot/ready");
    guide.Get<FTUEArrow>()->PointAt(*building);
  }
}

// Who has begun to build needs no invitation into the village any more.
void EndInvitation() {
  UserPref& player = Player();
  // Step 0 means that nothing has begun yet. The flag keeps later moves of the guide from saving
  // the player again.
  if (player.tribeTutorialShown || The<FTUEManager>().GetFTUEstep() <= 0) return;
  player.tribeTutorialShown = true;
  SavePlayer();
}

}  // namespace

void PrepareMenus() {
  // These types come before the listeners, because PlaceGuide makes a template and expects an
  // FTUEArrow on it.
  The<Templates>()
      .Know<AnnouncerRemark, BuildingLevel, ButtonShowOverallTribeInfo, FTUEArrow, LevelInfoPresentorMenu,
            StandingPicture, TribeAllElmentsPanel, TribeElementLevelProgressionBar, TribeElementProgressionTab,
            TribeFTUECheck, UpgradeRequirementsElement>();
  The<Templates>()
      .Know<BuildingFigures, InfoMenuProductScript, InfoMenuShamoMultiplierScript, TribeElementUpgradeBar,
            PrerequisiteItemPresentor, ShamoItemPresentor, ItemOfShamo, ShamoAndTimeElement, TribeElementUnderMenu>();
  VillageNews& news = The<VillageNews>();
  news.elementOpened.Add(LevelInfoPresentorMenu::Open);
  news.tribeShown.Add(PlaceGuide);
  news.guideMoved.Add(EndInvitation);
}

}  // namespace tumbro
