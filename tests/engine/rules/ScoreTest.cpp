/*
 * Checks three small scoring helpers: where the points text stands, how many gems a bonus gives,
 * and which record a game counts for.
 */
#include "engine/rules/Score.h"

#include <gtest/gtest.h>

#include "platform/base/Random.h"

namespace tumbro::rules {
namespace {

TEST(Score, TextIsCentredByItsDigits) {
  // The brick's middle is at 3 and each digit moves the text .15 to the left: 3 points, 36 points
  // and 120 points have one, two and three digits.
  EXPECT_FLOAT_EQ(ScoreTextX(2, 3, PointsOf(3, 1)), 2.85f);
  EXPECT_FLOAT_EQ(ScoreTextX(2, 3, PointsOf(3, 12)), 2.7f);
  EXPECT_FLOAT_EQ(ScoreTextX(2, 3, PointsOf(3, 40)), 2.55f);
}

TEST(Score, BonusGemsAreMostlyOne) {
  Random random(1);
  std::array<int, 4> drawn{};
  // The checked access throws for a draw above 3, so such a value fails the test instead of
  // writing past the array.
  for (int i = 0; i < 20000; i++) drawn.at(size_t(DrawBonusGems(random)))++;
  EXPECT_NEAR(drawn[1], 16000, 300);
  EXPECT_NEAR(drawn[2], 2000, 200);
  EXPECT_NEAR(drawn[3], 2000, 200);
}

TEST(Score, EachModeAndThemeHasItsOwnRecord) {
  struct Case {
    GameModeEnum mode;
    bool winter;
    HighScore record;
  };
  // Winter has a record of its own only in the normal mode.
  const Case cases[] = {{GameModeEnum::Normal, false, HighScore::UserHighScore},
                        {GameModeEnum::Normal, true, HighScore::UserHighScore_Winter},
                        {GameModeEnum::TimeBased, false, HighScore::UserTimedHighScore},
                        {GameModeEnum::TimeBased, true, HighScore::None},
                        {GameModeEnum::Activity, false, HighScore::None}};
  for (const Case& one : cases) EXPECT_EQ(HighScoreOf(one.mode, one.winter), one.record);
}

}  // namespace
}  // namespace tumbro::rules
