/*
 * Drives the whole application on a scratch data folder, from the first scene to the first scored
 * move. Each step needs the one before: the board is read only after the tutorial's dialog is
 * closed, and the id found there names the brick to drag.
 */
#include "engine/levels/MoveSearch.h"
#include "hud/GameScreen.h"
#include "persistence/Player.h"
#include "platform/base/Random.h"
#include "platform/scene/Scenes.h"

namespace tumbro {
namespace {

// A new player starts the application and does what the screen says.
TEST(Tutorial, BuildsAStatueTeachesTheFirstMoveAndThenLetsPlay) {
  ScratchFolder folder;
  Driver::Setup setup;
  setup.options = GameOptions();
  setup.options.data = folder.path;
  Driver driver(setup);
  GameData& game = The<GameData>();
  driver.Do("until Scenes.Active Tribe 5");
  for (const char* step : {"tap target", "tap target", "seconds 3", "tap target", "tap target", "tap btnPlay"}) {
    driver.Do("seconds 1");
    driver.Do(step);
  }
  driver.Do("until GameData.TutorialMode true 5");
  driver.Do("seconds 2");
  driver.Do("tap btnTutorialModalContinue");
  driver.Do("key back");  // a second "continue" changes nothing
  driver.Do("seconds 1.5");
  // The id in row 1, column 5 serves both drags: the one by -2 must leave the brick in its place,
  // or the one by -3 would start from elsewhere.
  int32_t brick = game.board.boardMatrix[1][5];
  driver.Do("drag " + std::to_string(brick) + " -2");
  EXPECT_EQ(game.board.boardMatrix[1][5], brick) << "only the place that fills the row is accepted";
  driver.Do("seconds 0.5");
  driver.Do("drag " + std::to_string(brick) + " -3");
  driver.Do("seconds 4.5");
  EXPECT_GT(game.board.currentScore, 0);
  driver.Do("key back");
  driver.Do("seconds 1");
  EXPECT_TRUE(Player().tutorialPlayed);
  EXPECT_FALSE(The<World>().Find("CanvasTutorial"));
  EXPECT_TRUE(game.gameCanRun);
  EXPECT_TRUE(rules::FindSuggestedMovement(game.board, The<Random>())) << "the first hint comes at once";
}

}  // namespace
}  // namespace tumbro
