// What lies in the daily gifts, and how likely each is on which day.
#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "persistence/Reward.h"
#include "platform/base/Describe.h"

namespace tumbro {

class RewardProvider {
 public:
  // Kept by number in the player's record.
  enum class RewardType : int32_t {
    gem5,
    gem7,
    gem8,
    gem10,
    gem12,
    gem14,
    gem20,
    charger,
    collector,
    smasher,
    shamo,
    bundle1,
    bundle2,
    bundle3,
    bundle4,
    bundle5,
    bundle6,
    length
  };
  struct Package {
    int32_t id = -1;    // a `RewardType`; -1: not drawn yet
    int32_t shamo = 0;  // how much, if there is some in it
    bool operator==(const Package&) const = default;
  };
  struct Chance {
    RewardType gift{};
    float percent = 0;
    static Type Describe();
  };
  struct Day {
    std::vector<Chance> chances;
    static Type Describe();
  };

  std::vector<Day> days;  // of the week of gifts

  void Init();
  static Type Describe();

  Package GetRewardByChance(int day) const;  // 1 to 7
  static std::vector<Reward> GetRewardInfo(Package);
};
inline auto Names(RewardProvider::RewardType*) {
  return std::array{"gem5",    "gem7",  "gem8",    "gem10",   "gem12",   "gem14",   "gem20",   "charger", "collector",
                    "smasher", "shamo", "bundle1", "bundle2", "bundle3", "bundle4", "bundle5", "bundle6"};
}

}  // namespace tumbro
