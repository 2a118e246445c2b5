// The levels of a picture, each for one of its pieces, and what its layers bring.
#pragma once
#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/levels/ActivityLevel.h"
#include "platform/base/Describe.h"

namespace tumbro {

enum class PuzzleCheckPointRewardType : int32_t { GEM, SMASHER, CHARGER, COLLECTOR };
inline auto Names(PuzzleCheckPointRewardType*) {
  return std::array{"GEM", "SMASHER", "CHARGER", "COLLECTOR"};
}

struct LevelConfigList {
  std::vector<LevelConfig> allLevelConfig;                 // in their order
  std::vector<PuzzleCheckPointRewardType> rewardTypeList;  // by layer
  std::vector<int32_t> rewardNumList;

  static Type Describe();
};

// Reads the XML of "LevelConfigList.asset". A list that would break a game is refused: BadRecord says why.
LevelConfigList ReadLevelConfigList(std::string_view xml, std::string_view source);

}  // namespace tumbro
