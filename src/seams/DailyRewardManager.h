// The daily reward.
#pragma once
namespace tumbro {

class DailyRewardManager {
 public:
  virtual ~DailyRewardManager() = default;

  bool LoadFromServer = false;  // the player's records have just come from the cloud
};

}  // namespace tumbro
