// What the player has been given flies to its counters. It is paid already: however the flight ends, nothing is lost.
//
//   Grant(rewards);
//   RewardFlight::Begin(items, .1f, [] { RewardCoordinator::OnClosePanel(RewardCoordinator::State::OfflineReward); });
//   Hide();
#pragma once
#include <functional>
#include <vector>

#include "platform/scene/Component.h"

namespace tumbro {

class BasicRewardItem;

class RewardFlight final : public Component {
 public:
  // Takes the items out of their screen, which may close at once. They start so many seconds apart; `over` is called
  // when none is left.
  static void Begin(const std::vector<Ref<BasicRewardItem>>& items, float apart, std::function<void()> over = {});

  bool bringsCards = false;  // they are revealed when all else has landed

  void Update() override;

 private:
  std::function<void()> over_;
};

}  // namespace tumbro
