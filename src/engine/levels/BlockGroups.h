// The shapes that new rows are made of, and how often their bricks are Blowing.
#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string_view>

namespace tumbro {

// Rows that are hard to clear weigh more: few long bricks and a single gap against many single bricks and four gaps.
struct LevelDiffItem {
  int32_t difficultyWeight;
  std::string_view blockGroup;  // 0 is a gap of one cell, 1 to 4 a brick of that length

  bool IsDangerous() const;
};

extern const std::array<LevelDiffItem, 29> BlockGroups;

// Percentage of bricks of that length that are Blowing at that level.
int ProbabilityBlowingLevel(int level, int brickLength);

}  // namespace tumbro
