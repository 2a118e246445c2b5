// The shaman's rank: what a game earns for it, and what a new rank brings.
#pragma once
#include <cstdint>

namespace tumbro {

enum class GameModeEnum : int32_t;

class RankUtility {
 public:
  virtual ~RankUtility() = default;

  // Once for each finished game; opens the rank dialog. Gives the new experience, or 0 when the rank has risen.
  virtual int32_t SaveCurrentXP(GameModeEnum, int32_t /*gameLevel*/, int32_t /*score*/, int32_t& xpIncrement) {
    return xpIncrement = 0;
  }
  // The share of what that rank needs; above 1 when a game has earned more than that.
  virtual float CalculateXpPercentInCurrentRank(int32_t /*rank*/, int32_t /*xp*/) { return 0; }
};

}  // namespace tumbro
