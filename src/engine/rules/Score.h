// What cleared bricks are worth, and which record a game's score may beat.
#pragma once
#include "engine/rules/Board.h"

namespace tumbro {

class Random;

namespace rules {

inline constexpr int ScoreConstantOneUnit = 1;  // points per cell

constexpr int PointsOf(int length, int multiplier) {
  return multiplier * length * ScoreConstantOneUnit;
}

// The combo multiplier of the next cleared row: 1, 2, 4, 8, 12, 16, …
constexpr int NextBonusMultiplier(int multiplier) {
  int next = multiplier + 1;
  if (next <= 1) return next;
  return next < 5 ? next * 2 - 2 : next + 3;
}

// Where the rising points start, centred over the brick by their digits.
float ScoreTextX(int column, int length, int points);

// The brick's colour, brightened.
Colour ScoreTextColour(const Colour& brickColour);

// Gems of one Bonus brick: mostly 1, at times 2 or 3.
int DrawBonusGems(Random&);

enum class HighScore { None, UserHighScore, UserHighScore_Winter, UserTimedHighScore };

// A beginner beats the first records without noticing: they are written down, but not celebrated.
constexpr int32_t worthAParty = 500;

// The record that a game of this mode and theme may beat.
HighScore HighScoreOf(GameModeEnum mode, bool winterTheme);

}  // namespace rules
}  // namespace tumbro
