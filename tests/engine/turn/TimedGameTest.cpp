/*
 * Checks the clock of timed games: when it runs, when it stands still and how it ends the game.
 * The fixture's Begin sets the mode and starts the clock by hand, and the tests then let long
 * stretches pass and compare the seconds left with what should have counted.
 */
#include "engine/PlayedScene.h"
#include "engine/turn/GameEngineTimeBased.h"

namespace tumbro {
namespace {

class TimedGameTest : public PlayedScene {
 protected:
  GameEngineTimeBased& Clock() { return *The<World>().FindComponent<GameEngineTimeBased>(); }
  // Reads the field by its name through the type description, so the text and the cast to float
  // must both match the field in GameEngineTimeBased.
  float Left() { return *static_cast<float*>(Value{TypeOf<GameEngineTimeBased>(), &Clock()}.Find("timeCounter").at); }

  void Begin(GameModeEnum mode) {
    game.board.gameMode = mode;
    // The mode has to be set by now, and Started comes before StartTimer. Releasing the start
    // screen last lets play begin with the clock ready.
    Clock().Started();
    Clock().StartTimer();
    driver.Do("frames 1");
    The<BoardLock>().Release(Hud().startScreen);
  }
};

TEST_F(TimedGameTest, TheGameEndsWithItsTime) {
  Begin(GameModeEnum::TimeBased);
  driver.Do("seconds 100");
  EXPECT_NEAR(Left(), 80, .1f);
  Clock().PauseTimer();
  driver.Do("seconds 10");
  Clock().ResumeTimer();
  Object pause;  // that began while a booster held the clock
  The<BoardLock>().Hold(pause);
  driver.Do("seconds 10");
  The<BoardLock>().Release(pause);
  The<World>().Focus(false);
  driver.Do("seconds 10");
  The<World>().Focus(true);
  // The clock began at 180, and the three stretches of 10 seconds didn't count. So 79 more leave
  // about one second, and the next 2 end the game.
  driver.Do("seconds 79");
  EXPECT_FALSE(game.board.levelOver);
  driver.Do("seconds 2");
  EXPECT_EQ(game.board.levelOver, LevelOver::ByTime);
}

TEST_F(TimedGameTest, MoreTimeRescuesAGameUntilItsResultsBegin) {
  Begin(GameModeEnum::TimeBased);
  driver.Do("seconds 170");
  The<AnimTimingManager>().AddBoosterAnimation(AnimTypeEnum::WaitType);  // the last move still plays
  driver.Do("seconds 11");
  // After 181 seconds the time is up, but 15 more take the end back, and 16 seconds later it has
  // come again. Once gameOverActive is set, added time no longer changes the result.
  Clock().AddTime(15);
  EXPECT_FALSE(game.board.levelOver);
  driver.Do("seconds 16");
  EXPECT_EQ(game.board.levelOver, LevelOver::ByTime);
  game.gameOverActive = true;
  Clock().AddTime(1);
  EXPECT_EQ(game.board.levelOver, LevelOver::ByTime);
}

TEST_F(TimedGameTest, OtherGamesHaveNoClock) {
  Begin(GameModeEnum::Normal);
  driver.Do("seconds 200");
  EXPECT_FALSE(game.board.levelOver);
}

}  // namespace
}  // namespace tumbro
