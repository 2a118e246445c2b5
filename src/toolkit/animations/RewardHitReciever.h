#pragma once
#include <array>
#include <vector>

#include "persistence/Reward.h"
#include "toolkit/animations/HitReciever.h"

namespace tumbro {

// The counter of some kinds of rewards, or the button that leads to where they are used: there the won ones land.
class RewardHitReciever final : public HitReciever {
 public:
  enum class Usage { normalTheme, winterTheme, both };
  static Type Describe();

  std::vector<RewardKind> myTypes;
  Usage usage = Usage::both;  // in which of the home screen's themes it is seen

  static RewardHitReciever* Of(RewardKind);  // in sight, if the scene has one

  void Created() override;
  void OnReceive(Vec2 hitPosition) override;
  void ShowHappyScaleAnimation();  // that of its own node, if it has one

 private:
  bool IsUsed() const;
};
inline auto Names(RewardHitReciever::Usage*) {
  return std::array{"normalTheme", "winterTheme", "both"};
}

}  // namespace tumbro
