// The reward for having been away.
#pragma once
namespace tumbro {

class OfflineRewardManager {
 public:
  virtual ~OfflineRewardManager() = default;

  bool RewardIsGiven = false;  // its panel of this run has been closed
};

}  // namespace tumbro
