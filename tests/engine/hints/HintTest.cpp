/*
 * Lets time pass on a board with a possible move and checks when a hint appears, how many are
 * given and that it leaves no brick out of place. SetUp plays one turn and then lays the board
 * again. Time then runs through the driver, and numberOfCurrentSuggestion tells how many hints
 * have been given. A WaitType animation serves as the interruption that ends a hint.
 */
#include "engine/PlayedScene.h"
#include "engine/hints/BlockInSuggestion.h"
#include "engine/hints/MoveSuggester.h"

namespace tumbro {
namespace {

class HintTest : public PlayedScene {
 protected:
  MoveSuggester& Hints() { return *The<World>().FindComponent<MoveSuggester>(true); }
  bool Nudged(int32_t brick) { return engine.FindBrick(brick)->place.position.x != 5; }

  // Only brick 7 can fill a row.
  void SetUp() override {
    Begin();
    Load(R"({"rows": [[4,4,4,4,7,7,7,0],[9,0,0,0,0,0,0,0]]})");
    Rest();
    // Plays a real turn. The second load then lays a known board whatever that turn did, with
    // brick 9 where the drag took it.
    Drag(9, 1);
    Load(R"({"rows": [[4,4,4,4,7,7,7,0],[0,9,0,0,0,0,0,0]]})");
  }
};

TEST_F(HintTest, APlayerWhoWaitsIsShownAMoveUntilTheyTouchTheBoard) {
  // No hint after 18 seconds and one after 20.2, so the wait has to end between the two.
  driver.Do("seconds 18");
  EXPECT_EQ(game.now.numberOfCurrentSuggestion, 0);
  driver.Do("seconds 2.2");
  EXPECT_EQ(game.now.numberOfCurrentSuggestion, 1);
  EXPECT_TRUE(Nudged(7) || Nudged(9));
  driver.Do("seconds 30");
  EXPECT_EQ(game.now.numberOfCurrentSuggestion, 1) << "one for each settled board";
  The<AnimTimingManager>().AddBoosterAnimation(AnimTypeEnum::WaitType);
  driver.Do("frames 2");
  // Positions are compared exactly, so a nudge that isn't fully undone fails here.
  ExpectBricksWhereTheyBelong();
}

TEST_F(HintTest, AGameHasOnlySoManyHints) {
  Hints().SetProperties(2, 1);
  // Four rounds give more chances than the two hints allowed. The animation is added and removed
  // each time so that the wait can start anew; an undisturbed board gets one hint only.
  for (int i = 0; i < 4; ++i) {
    driver.Do("seconds 2");
    The<AnimTimingManager>().AddBoosterAnimation(AnimTypeEnum::WaitType);
    driver.Do("frames 2");
    The<AnimTimingManager>().RemoveBoosterAnimation(AnimTypeEnum::WaitType);
  }
  EXPECT_EQ(game.now.numberOfCurrentSuggestion, 2);
  EXPECT_FALSE(Hints().Enabled());
}

}  // namespace
}  // namespace tumbro
