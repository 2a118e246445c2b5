// The three boosters: what a new player has of them, and what the table "BoosterStaticData" says about each.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "platform/scene/Describe.h"

namespace tumbro {

enum class BoosterName : int32_t {
  CleanBoard = 1,    // the Smasher splits long bricks
  BlowingBrick = 2,  // the Charger sets one brick off
  CleanColor = 3,    // the Collector takes the dominant colour
};
inline auto Names(BoosterName*) {
  return EnumNames<BoosterName>{{"CleanBoard", BoosterName::CleanBoard},
                                {"BlowingBrick", BoosterName::BlowingBrick},
                                {"CleanColor", BoosterName::CleanColor}};
}

struct FirstBooster {
  BoosterName boosterName;
  int32_t count;
  double refreshSeconds;
  int32_t refreshCost;  // gems
};

inline constexpr std::array firstBoosters = {FirstBooster{BoosterName::BlowingBrick, 2, 600, 20},
                                             FirstBooster{BoosterName::CleanColor, 1, 1800, 30},
                                             FirstBooster{BoosterName::CleanBoard, 1, 10800, 40}};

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

}  // namespace tumbro
