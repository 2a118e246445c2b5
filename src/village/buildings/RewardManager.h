// The reward of a building's next level: drawn before the upgrade, ready when that is done, paid when the player takes
// it.
#pragma once
#include <vector>

#include "persistence/Reward.h"

namespace tumbro {

class TribeElements;

class RewardManager {
 public:
  // The record keeps them by number.
  enum class RewardState { NoReward, PotentialReward, HasReward, Unknown };

  explicit RewardManager(TribeElements& building) : owner(building) {}

  void LoadData();
  void SaveData();

  RewardState MyRewardState() const { return rewardState; }
  bool HasReward() const { return rewardState == RewardState::HasReward; }
  bool hasPotentialRewardForNextLevel();           // draws it if that hasn't been done
  void LoadReward();                               // the upgrade is done
  bool PresentRewardToPlayer(bool fromBuildList);  // pays; false when there is none

 private:
  void DefinePotentialReward();
  void SetState(RewardState);

  TribeElements& owner;
  RewardState rewardState = RewardState::Unknown;
  std::vector<Reward> rewards;  // one; in a record of old there may be several
};

}  // namespace tumbro
