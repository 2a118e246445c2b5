// What all activity levels share, from content/data/ActivityLevels.xml.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "activity/levels/SpecialBricks.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct PuzzleActivityConst {
  static constexpr int32_t EnergyPrice = 90;  // gems
  static constexpr int32_t EnergyBought = 5;
};

struct PlusStep5Config {
  int32_t stepNum = 0;
  int32_t price = 0;  // gems
  int32_t sourceLine = 0;

  static Type Describe();
};

struct ActivityRules {
  std::vector<PlusStep5Config> plusStep5ConfigList;  // by how many were bought in this level
  SpecialBrickScores specialBrickConfig;

  const PlusStep5Config& GetConfigByRevivalCount(int32_t count) const;  // the last one for all that follow
  std::string FindFault() const;
  static Type Describe();
};

ActivityRules GetActivityRules();  // throws when the table can't be read or used

}  // namespace tumbro
