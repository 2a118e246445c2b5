// The reward of a building's next level: drawn before the upgrade, ready when that is done, paid when the player takes
// it.
#pragma once
#include <array>
#include <cstdint>
#include <optional>

#include "village/content/TribesData.h"

namespace tumbro {

class TribeElements;

struct RewardPack {
  std::array<int32_t, size_t(VillageRewardType::length)> amounts{};

  int32_t Of(VillageRewardType type) const { return amounts[size_t(type)]; }
};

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
  std::optional<RewardPack> reward;
};

}  // namespace tumbro
