// What lies in the daily gifts, and how likely each is on which day.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "persistence/Reward.h"
#include "platform/base/Describe.h"

namespace tumbro {

class RewardProvider {
 public:
  struct Package {
    int32_t id = -1;    // its row in the table of gifts; -1: not drawn yet
    int32_t shamo = 0;  // how much, if there is some in it
    bool operator==(const Package&) const = default;
  };
  struct Chance {
    std::string gift;
    float percent = 0;
    int32_t sourceLine = 0;
    static Type Describe();
  };
  struct Day {
    std::vector<Chance> chances;
    static Type Describe();
  };

  std::vector<Day> days;  // of the week of gifts

  void Init();
  std::string FindFault() const;
  static Type Describe();

  Package GetRewardByChance(int day) const;  // 1 to 7
  static std::vector<Reward> GetRewardInfo(Package);
};

}  // namespace tumbro
