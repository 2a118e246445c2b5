/*
 * Drives the game screen through text commands and checks the ways between a running game, the
 * village map and the tribe scenes. A command is followed by Pass, because dialogs and scene
 * changes need scene time to arrive; after that the tests look at the map, the board lock or the
 * active scene. A second fixture runs the same screen in a time based game, where leaving for the
 * village needs the player's consent.
 */
#include "village/map/MapButton.h"

#include "hud/GameScreen.h"
#include "hud/results/PanelGameOver.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/BoardLock.h"
#include "village/map/Map.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/records/TribedataSaver.h"

namespace tumbro {
namespace {

struct MapButtonTest : GameScreen {
  using GameScreen::GameScreen;
  static bool ShowsMap() { return The<World>().FindComponent<Map>() != nullptr; }
};

TEST_F(MapButtonTest, DuringAGameTheMapWaitsForTheBoard) {
  // No time has passed yet, so this tap falls into the opening of the game and is lost. The same
  // tap works four seconds later, once MayMove holds.
  driver.Do("tap MapIcon");
  EXPECT_FALSE(ShowsMap());
  Pass(4);
  ASSERT_TRUE(The<BoardLock>().MayMove());
  driver.Do("tap MapIcon");
  Pass(.5);
  EXPECT_TRUE(ShowsMap());
  EXPECT_FALSE(The<BoardLock>().MayMove());
  driver.Do("key back");
  Pass(.5);
  EXPECT_FALSE(ShowsMap());
  EXPECT_TRUE(The<BoardLock>().MayMove());
}

TEST_F(MapButtonTest, TheShopCoversTheMapAndGivesItBack) {
  Pass(4);
  driver.Do("tap MapIcon");
  Pass(.5);
  driver.Do("tap bar/btnGems");
  Pass(1);
  // The driver throws for a button it can't reach, so the throw itself proves that the shop covers
  // the map.
  EXPECT_THROW(driver.Do("tap btnLeave"), std::runtime_error) << "lies under the shop";
  driver.Do("key back");
  Pass(1);
  driver.Do("tap btnLeave");
  Pass(.5);
  EXPECT_FALSE(ShowsMap());
}

TEST_F(MapButtonTest, AGameThatIsOverDoesNotComeBackAfterTheVillage) {
  Pass(4);
  player.count_TotalGameEnd = 5;
  hud.ShowGameOverFull();
  Pass(10);  // the rank and the village come first
  ASSERT_TRUE(The<World>().FindComponent<PanelGameOver>());
  driver.Do("tap btnMap");
  Pass(.5);
  ASSERT_TRUE(ShowsMap());
  driver.Do("key back");
  Pass(.5);
  // The way back from the map must lead to the finished game's panel, not to a playable board.
  EXPECT_TRUE(The<World>().FindComponent<PanelGameOver>());
  driver.Do("tap btnMap");
  Pass(.5);
  for (auto* tribe : The<World>().FindComponents<MapElement>()) {
    if (tribe->IsUnlocked()) tribe->MapElementOnClick();
  }
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "Tribe");
  driver.Do("key back");
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "Home");
}

struct MapInTimedGame : MapButtonTest {
  MapInTimedGame() : MapButtonTest(GameModeEnum::TimeBased) {}
};

TEST_F(MapInTimedGame, TheVillageEndsAGameThatCantWaitOnlyIfThePlayerSaysSo) {
  Pass(4);
  // Tribe 0 is stored as complete and OnTribeUp is set, which would make the map travel on by
  // itself. Five seconds later the level is still the active scene.
  The<TribeElementDataPacker>().WriteData(DataType::CurrentLevel, 0, "1", "5");
  The<TribedataSaver>().SetString(StringDataTypes::TribeState, "True|");
  The<MapUnlock>().OnTribeUp = true;  // the map leads into the next tribe by itself
  driver.Do("tap MapIcon");
  Pass(5);
  EXPECT_EQ(The<Scenes>().Active(), "LevelCommonScene");
  // The first back key closes just what lies over the map, the second closes the map itself.
  for (bool mapStays : {true, false}) {
    driver.Do("key back");
    Pass(.5);
    EXPECT_EQ(ShowsMap(), mapStays);
  }
  driver.Do("tap MapIcon");
  Pass(.5);
  for (auto* tribe : The<World>().FindComponents<MapElement>()) {
    if (tribe->tribeIndex == 0) tribe->MapElementOnClick();
  }
  Pass(.5);
  driver.Do("tap btnConfirmButton");
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "Tribe");
}

}  // namespace
}  // namespace tumbro
