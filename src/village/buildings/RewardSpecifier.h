// Draws what finished upgrades bring, after the conditions of the table "TribesData".
#pragma once
#include <vector>

#include "persistence/Reward.h"
#include "platform/base/DateTime.h"
#include "village/content/TribesData.h"

namespace tumbro {

class RewardSpecifier {
 public:
  // Nothing when no condition fits, or the draw says so. What is drawn counts towards the most that there can be.
  std::vector<Reward> DefineRewards(int tribeId, elementsType, int newLevel);
  void SaveData();  // all conditions of the table, also those that have given nothing yet

 private:
  DateTime DefaultStartTime();
  bool IsOpen(const RewardCondition&, const DateTime& now);
};

}  // namespace tumbro
