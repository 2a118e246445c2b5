// What bricks can be. Saved games hold the numbers.
#pragma once
#include <array>
#include <cstdint>

namespace tumbro {

enum class BrickTypeEnum : int32_t {
  Empty = 0,
  Normal = 1,
  Blowing = 2,         // blasts its neighbours when its row clears
  GoodInfectious = 3,  // no behaviour
  BadInfectious = 4,   // no behaviour
  Bonus = 5,           // pays gems
  Present = 6,         // pays the current present
};

enum class BrickThemeTypeEnum : int32_t {
  Normal = 0,
  Frozen = 1,  // the first clear of its row takes the frost, not the brick
  Stone = 2,   // its row is never full; a clear next to it takes the stone
  Vine = 3,    // can't be dragged until its row clears
  Ice = 4,     // the first clear of its row takes the ice, not the brick
  Bird = 5,    // its row is never full; leaves when it falls onto row 0
};

// As tables and saved games write them.
inline auto Names(BrickTypeEnum*) {
  return std::array{"Empty", "Normal", "Blowing", "GoodInfectious", "BadInfectious", "Bonus", "Present"};
}
inline auto Names(BrickThemeTypeEnum*) {
  return std::array{"Normal", "Frozen", "Stone", "Vine", "Ice", "Bird"};
}

}  // namespace tumbro
