// The table "BoosterStaticData": how long a used booster takes to come back, and what a new one costs.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "persistence/records/GameBoosters.h"

namespace tumbro {

struct BoosterStaticItem {
  std::string name;
  int32_t refreshSeconds = 0;
  int32_t refreshCost = 0;

  static Type Describe();
};

struct BoosterStatic {
  std::vector<BoosterStaticItem> boosterStaticItem;

  const BoosterStaticItem* Find(BoosterName) const;  // null when the table doesn't know it
  static Type Describe();
};

BoosterStatic GetBoosterStatic();  // throws when the table can't be read

}  // namespace tumbro
