#pragma once
#include <vector>

#include "persistence/Reward.h"
#include "persistence/time/TimeRequester.h"
#include "platform/base/Describe.h"

namespace tumbro {

// A gift for having been away for at least an hour. It grows with the time, up to what the village can keep.
class OfflineRewardManager final : public TimeRequester {
 public:
  static Type Describe() { return Described<OfflineRewardManager>("OfflineRewardManager", {}); }

  // `tribe` is the newest that is open.
  static int MaxOfflineMinutes(int tribe);
  static std::vector<Reward> RewardFor(int minutes, int tribe);

  void SetInternetTime(DateTime now) override;
  void Started() override;

 private:
  int MinutesAway() const;  // 0: not long enough for a gift
  void ShowOfflineRewardPanel();

  DateTime now_;
};

}  // namespace tumbro
