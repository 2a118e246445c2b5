#pragma once
#include <functional>
#include <string>

#include "persistence/records/UserPref.h"
#include "persistence/time/TimeRequester.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {

// Opens a timed event's panel by itself: once a day at most, and only when a visit has just begun.
class DailyOpening final : public TimeRequester {
 public:
  struct Panel {
    std::string name;  // for the log
    RewardCoordinator::State turn;
    DateTime UserPref::*lastShown;
    std::function<bool()> eventRuns;
    std::function<void()> show;  // takes over the slot of that turn
  };
  explicit DailyOpening(Panel panel) : panel_(std::move(panel)) {}

  void Started() override;
  void SetInternetTime(DateTime) override;

 private:
  bool IsDue() const;

  Panel panel_;
};

}  // namespace tumbro
