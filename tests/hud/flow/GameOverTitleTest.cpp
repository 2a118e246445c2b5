/*
 * Checks three pure helpers of the game's end against tables: the choice of a title family, the
 * enlarging of the title within its message, and the column to which a brick is drawn.
 */
#include "hud/flow/GameOverTitle.h"

#include <gtest/gtest.h>

#include "hud/flow/LevelEnd.h"

namespace tumbro {
namespace {

TEST(GameOverTitleTest, TheTitleFollowsHowCloseTheScoreCame) {
  struct Case {
    int32_t score, highScore;
    std::string_view family;
  };
  constexpr std::string_view best = "GameOverBeatHighScore_", ninety = "GameOverHighScore90Percent_",
                             sixty = "GameOverHighScore60Percent_", twenty = "GameOverHighScore20Percent_",
                             rest = "GameOverFallBack_";
  // The limits themselves belong to the lower family: 100 of 100 beats nothing and 90 of 100 gets
  // the sixty. The last case would overflow 32 bits if multiplied by 100.
  for (const Case& game :
       {Case{0, 0, rest}, Case{0, 500, rest}, Case{10, 0, best}, Case{101, 100, best}, Case{100, 100, ninety},
        Case{90, 100, sixty}, Case{50, 100, twenty}, Case{20, 100, rest}, Case{2000000000, 2100000000, ninety}}) {
    EXPECT_EQ(TitleFamilyOf(game.score, game.highScore).key, game.family) << game.score << " of " << game.highScore;
  }
}

TEST(GameOverTitleTest, TheTitleStandsInFrontOnce) {
  struct Case {
    std::string message, shown;
  };
  // The title ends with the first closing mark, and each repeat of it leaves the rest. Without a
  // mark the title is empty.
  for (const Case& text : {
           Case{"Great!\nSo close", "<size=46>Great!</size>\nSo close"},
           Case{"Yes!Yes! Oh Yes!", "<size=46>Yes!</size> Oh "},
           Case{"すごい！\nあと少し!", "<size=46>すごい！</size>\nあと少し!"},
           Case{"可惜。再来！", "<size=46>可惜。</size>再来！"},
           Case{"No title", "<size=46></size>No title"},
       }) {
    EXPECT_EQ(WithLargeTitle(TitleOf(text.message), text.message), text.shown);
  }
}

TEST(LevelEndTest, BricksAtTheSidesAreDrawnIntoTheMouth) {
  struct Case {
    int width;
    float x, target;
  };
  // x is the brick's middle: width 2 at the left edge has .5 and moves one column in, to 1.5.
  for (const Case& brick : {Case{1, 0, 1}, Case{1, 7, 6}, Case{1, 3, 3}, Case{2, .5f, 1.5f}, Case{3, 1, 2},
                            Case{3, 1.5f, 1.5f}, Case{3, 6, 5}, Case{4, 1.5f, 2.5f}, Case{4, 2, 2}, Case{5, 3, 0}}) {
    float target = LevelEnd::DetermineLevelEndAnimationTargetX(brick.width, brick.x);
    EXPECT_EQ(target, brick.target) << brick.width << " at " << brick.x;
  }
}

}  // namespace
}  // namespace tumbro
