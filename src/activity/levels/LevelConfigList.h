// The levels of a picture, each for one of its pieces, and what its layers bring.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/levels/ActivityLevel.h"
#include "persistence/Reward.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct LevelConfigList {
  std::vector<LevelConfig> allLevelConfig;  // in their order
  std::vector<std::string> rewardTypeList;  // by layer
  std::vector<int32_t> rewardNumList;

  std::vector<Reward> Prizes() const;  // none when the lists don't fit together
  static Type Describe();
};

// Reads the XML of "LevelConfigList.asset". A list that would break a game is refused: BadRecord says why.
LevelConfigList ReadLevelConfigList(std::string_view xml, std::string_view source);

}  // namespace tumbro
