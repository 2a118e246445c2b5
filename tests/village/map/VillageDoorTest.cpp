/*
 * Checks that a village entered after a finished game is left for Home, even while the game still
 * holds a scene command.
 */
#include "village/clouds/VillageDoor.h"

#include "hud/GameScreen.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {
namespace {

TEST_F(GameScreen, TheWayOutOfTheVillageLeadsHomeAfterAnyGame) {
  player.tribeTutorialShown = true;
  player.currentActiveTheme = "winter";
  game.board.levelOver = LevelOver::ByTime;
  game.gameOverActive = true;
  UILoader::LoadUIStatic(UIPrefabs::canvasGameOver);
  Pass(1);
  EXPECT_FALSE(game.next.currentSceneCommand) << "it would start whatever is loaded next";
  // The leftover command is planted on purpose: leaving the village must not carry it out in place
  // of the way Home.
  game.next.currentSceneCommand = {SceneCommandEnum::LoadActivityMode};  // stays after a picture's level
  EnterTribe(0);
  Pass(4);
  ASSERT_EQ(The<Scenes>().Active(), "Tribe");
  LeaveVillage();
  Pass(4);
  EXPECT_EQ(The<Scenes>().Active(), "Home");
}

}  // namespace
}  // namespace tumbro
