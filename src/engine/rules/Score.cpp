/*
 * Small helpers for showing and rewarding points, each computed from its arguments alone, apart
 * from the gem draw, which uses up a random number.
 */
#include "engine/rules/Score.h"

#include "platform/base/Random.h"

namespace tumbro::rules {

float ScoreTextX(int column, int length, int points) {
  // Each further digit moves the start left by .15, up to three: 12 points on a brick of length 3
  // at column 2 start at 2 + 1 - .3 = 2.7.
  float offset = points < 10 ? -.15f : points < 100 ? -.3f : -.45f;
  return float(column) + float(length - 1) * .5f + offset;
}

Colour ScoreTextColour(const Colour& brick) {
  return {brick.r * 1.5f, brick.g * 1.5f, brick.b * 1.5f, 1};
}

int DrawBonusGems(Random& random) {
  int draw = random.Below(20);
  if (draw < 16) return 1;
  return draw < 18 ? 2 : 3;
}

HighScore HighScoreOf(GameModeEnum mode, bool winterTheme) {
  if (mode == GameModeEnum::Normal) return winterTheme ? HighScore::UserHighScore_Winter : HighScore::UserHighScore;
  if (mode == GameModeEnum::TimeBased && !winterTheme) return HighScore::UserTimedHighScore;
  return HighScore::None;
}

}  // namespace tumbro::rules
