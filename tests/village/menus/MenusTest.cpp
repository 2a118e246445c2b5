/*
 * Plays through the village's menus: the menu of one building, the list of all buildings, the
 * button that opens this list, and the arrows and signs that guide a new player. Tests set the red
 * shamo with Own, enter a village and then call the handlers behind the buttons directly. Menus
 * and builds take time, so the waits decide whether a state is seen before, during or after a
 * change. Several tests keep a panel open while the village changes, since the open panel has to
 * follow.
 */
#include <algorithm>

#include "persistence/PlayerRecords.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Guide.h"
#include "toolkit/dialogs/TribeCameraScrollViewer.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "village/VillageTest.h"
#include "village/announcer/AnnouncerRemark.h"
#include "village/guide/FTUEArrow.h"
#include "village/guide/TribeFTUECheck.h"
#include "village/menus/ButtonShowOverallTribeInfo.h"
#include "village/menus/LevelInfoPresentorMenu.h"
#include "village/menus/TribeAllElmentsPanel.h"
#include "village/menus/TribeElementProgressionTab.h"
#include "village/menus/UpgradeRequirementsElement.h"

namespace tumbro {
namespace {

class MenusTest : public VillageTest {
 protected:
  // Gives the first component of this type in the world, or null if there is none. Inside this
  // fixture the name hides the Shown() that other village tests use for the village itself.
  template <class C>
  static C* Shown() {
    return The<World>().FindComponent<C>();
  }
  static std::string Title() {
    auto* menu = Shown<LevelInfoPresentorMenu>();
    return menu ? menu->buildingName->ShownText() : "";
  }
  static std::string Word(elementsType kind) {
    // Building ids count from 1 and the rows stand in the same order, so building 1 is row 0. A
    // row that isn't there reads as an empty string.
    auto place = size_t(Building(kind).data->id - 1);
    auto rows = The<World>().FindComponents<TribeElementProgressionTab>();
    return place < rows.size() ? rows[place]->upgradeButton->label->ShownText() : "";
  }
};

TEST_F(MenusTest, AMenuUpgradesItsBuildingOnce) {
  Own(100);
  Enter(0);
  Building(elementsType::statue).OnBeingClicked();
  Wait(.5);
  auto* menu = Shown<LevelInfoPresentorMenu>();
  ASSERT_TRUE(menu);
  menu->OnClickUpgrade();
  // The second click comes before any time has passed. The price must be taken once, and the
  // building must rise by one level.
  menu->OnClickUpgrade();
  EXPECT_EQ(Red(), 100 - Building(elementsType::statue).data->cost.At(1));
  Wait(3);
  EXPECT_EQ(Building(elementsType::statue).GetCurrentLevel(), 1);
  EXPECT_FALSE(Shown<LevelInfoPresentorMenu>());
}

TEST_F(MenusTest, AMenuLeadsToWhatIsMissingAndSeesItCome) {
  Own(1000);
  Enter(0);
  Building(elementsType::tree).OnBeingClicked();
  Wait(.5);
  // The tree can't be built before what it needs, so the click costs nothing and the menu stays
  // open.
  Shown<LevelInfoPresentorMenu>()->OnClickUpgrade();
  EXPECT_EQ(Red(), 1000);
  EXPECT_EQ(Title(), "Wishing Tree");
  Shown<UpgradeRequirementsElement>()->Open();
  Wait(.5);
  EXPECT_EQ(Title(), "Hare Stone");

  Shown<LevelInfoPresentorMenu>()->OnClickUpgrade();
  Wait(.5);
  // The tree's menu opens while the statue is still being built. After the wait the same open menu
  // must accept the upgrade, without being opened again.
  Building(elementsType::tree).OnBeingClicked();
  Wait(3);
  Shown<LevelInfoPresentorMenu>()->OnClickUpgrade();
  EXPECT_EQ(Building(elementsType::tree).upgradeManager.CurrentState(), UpgradeManager::States::Upgrding);
}

TEST_F(MenusTest, TheListFollowsItsBuildings) {
  Own(1000);
  Enter(0);
  Upgrade(elementsType::statue);
  UILoader::Instance().PushDialog("UIPrefabs/panelAllTribeElements");
  Wait(.5);
  EXPECT_EQ(Word(elementsType::statue), "Upgrade");
  EXPECT_EQ(Word(elementsType::shamanHouse), "Build");
  auto locks = [] {
    auto rows = The<World>().FindComponents<TribeElementProgressionTab>();
    return std::ranges::count_if(rows, [](auto* row) { return row->lock->Active(); });
  };
  EXPECT_EQ(locks(), 1) << "the totem needs other buildings";
  Own(0);
  EXPECT_EQ(locks(), 0) << "its red price tells enough";
  Own(1000);
  Building(elementsType::shamanHouse).OnClickUpgrade();
  EXPECT_EQ(Word(elementsType::shamanHouse), "Upgrading");
  // One upgrade has begun above, so these waits complete lastLevel levels in all. The click after
  // the last wait finds nothing left to build, and the row turns to "Info".
  for (int level = 0; level < lastLevel; ++level) Wait(3), Building(elementsType::shamanHouse).OnClickUpgrade();
  EXPECT_EQ(Word(elementsType::shamanHouse), "Info");

  Shown<TribeElementProgressionTab>()->Open();
  Wait(.4);
  // The list has to go before the building's menu comes: at .4 seconds neither is there, at .6 the
  // menu is.
  EXPECT_FALSE(Shown<TribeAllElmentsPanel>());
  EXPECT_EQ(Title(), "");
  Wait(.2);
  EXPECT_EQ(Title(), "Hare Stone");
}

TEST_F(MenusTest, TheCameraRestsWhileAMenuIsOpen) {
  Own(1000);
  Enter(0);
  auto moves = [] { return The<TribeCameraScrollViewer>().ListenToEvents; };
  Building(elementsType::tree).OnBeingClicked();
  Wait(.5);
  EXPECT_FALSE(moves());
  // One menu closes while the next one opens. The closing one must not give the camera back its
  // events.
  Shown<UpgradeRequirementsElement>()->Open();
  Wait(.5);
  EXPECT_FALSE(moves()) << "the next menu is open";
  auto* explanation = UILoader::Instance().PushDialog<Dialog>(UIPrefabs::panelInfo_shamoExplantion);
  Wait(.5);
  explanation->Hide();
  Wait(.5);
  EXPECT_FALSE(moves()) << "the menu below it is still open";
  // The menus are still open here. Leaving the scene has to free the camera, or it would stay
  // locked in the next village.
  The<Scenes>().Load("Home");
  Wait(.1);
  EXPECT_TRUE(moves());
}

TEST_F(MenusTest, TheListsButtonCountsWhatIsReady) {
  Enter(0);
  Node& node = The<Templates>().Make("village/ListButton", The<World>().Scene());
  auto& button = *node.Get<ButtonShowOverallTribeInfo>();
  Wait(.1);
  EXPECT_FALSE(button.badge->Active());
  Own(60);
  EXPECT_FALSE(button.badge->Active()) << "lent for the first building";
  Own(0);
  // The same button stays empty while the tutorial is unplayed, even with 60 red. Once it is
  // played, 100 red make two buildings ready.
  Player().tutorialPlayed = true;
  Own(100);
  EXPECT_TRUE(button.badge->Active());
  EXPECT_EQ(button.ReadyUpgradeCounter->ShownText(), "2");
  button.ShowInfo();
  // A second press while the list is there must not stack another one on top of it.
  button.ShowInfo();
  EXPECT_EQ(The<World>().FindComponents<TribeAllElmentsPanel>().size(), 1u);
  Wait(.5);
  Shown<TribeAllElmentsPanel>()->Hide();
  Wait(.5);
  button.ShowInfo();
  EXPECT_TRUE(Shown<TribeAllElmentsPanel>());
  EXPECT_EQ(button.label->ShownText(), "Build");
  UpgradeAll();
  EXPECT_EQ(button.label->ShownText(), "Info");
}

TEST_F(MenusTest, TheGuideShowsTheArrowOfItsPresentStep) {
  auto pointsAt = [](elementsType kind) { return Building(kind).node->GetBelow<FTUEArrow>()->arrow->Active(); };
  The<PlayerRecords>().userPref.count_TotalGameEnd = 2;
  // One shamo below the need checks the lower edge: enough games have been played, and still no
  // arrow may show.
  Own(FTUEManager::shamoInNeed - 1);
  Enter(0);
  EXPECT_FALSE(pointsAt(elementsType::shamanHouse));
  Own(1000);
  EXPECT_TRUE(pointsAt(elementsType::shamanHouse));

  Building(elementsType::shamanHouse).OnClickUpgrade();
  // The building is still at work after 2.6 seconds and done after 3.6, so the arrow is seen both
  // hidden and back again.
  Wait(2.6);
  EXPECT_FALSE(pointsAt(elementsType::shamanHouse)) << "while it is being built";
  Wait(1);
  EXPECT_TRUE(pointsAt(elementsType::shamanHouse));
  EXPECT_FALSE(Building(elementsType::shamanHouse).node->Child("foot/ready")->Active()) << "one arrow is enough";
  Building(elementsType::shamanHouse).OnBeingClicked();
  EXPECT_FALSE(pointsAt(elementsType::shamanHouse));

  EXPECT_FALSE(pointsAt(elementsType::totemPillar)) << "its tree is missing";
  Upgrade(elementsType::statue);
  Upgrade(elementsType::tree);
  UILoader::Instance().RemoveAllDialogs();  // it doesn't point out from under them
  Wait(1);
  EXPECT_TRUE(pointsAt(elementsType::totemPillar));
  Building(elementsType::totemPillar).OnClickUpgrade();
  EXPECT_FALSE(pointsAt(elementsType::totemPillar));
}

TEST_F(MenusTest, InvitesOnceThereIsSomethingToBuild) {
  struct Case {
    int games, shamo;
    bool invited;
  };
  // The first two cases each miss one condition by one, a game or a shamo; the third just meets
  // both.
  for (Case each : {Case{1, 100, false}, Case{2, 99, false}, Case{2, 100, true}}) {
    The<PlayerRecords>().userPref.count_TotalGameEnd = each.games;
    Own(each.shamo);
    Node& signs = The<Templates>().Make("village/MapSigns", The<World>().Scene());
    Wait(1);
    EXPECT_EQ(signs.Get<Guide>()->sign->Active(), each.invited) << each.games << ' ' << each.shamo;
    // Each round makes its own signs, so the old ones must be gone before the next.
    The<World>().DestroyNow(signs);
  }
  Enter(0);
  Upgrade(elementsType::shamanHouse);
  Node& signs = The<Templates>().Make("village/MapSigns", The<World>().Scene());
  Wait(1);
  EXPECT_FALSE(signs.Get<Guide>()->sign->Active()) << "has built";
  auto& remark = *signs.GetBelow<AnnouncerRemark>();
  EXPECT_TRUE(remark.newArrow->Active());
  // The remark's arrow depends on the shamo in hand, so it must vanish as soon as nothing can be
  // paid.
  Own(0);
  EXPECT_FALSE(remark.newArrow->Active());
}

}  // namespace
}  // namespace tumbro
