// Shows what the village has given: gems and boosters of a building, the booster of a new tribe. All has been paid.
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "village/screen/GemFlight.h"

namespace tumbro {

class TribeElements;
struct Reward;

class RewardRepresentor final : public Component {
 public:
  static Type Describe();

  Ref<GemCounterUI> gemCounterUI;

  void Created() override;

 private:
  void ShowRewardInGame(TribeElements&, const std::vector<Reward>&, bool fromMiddle);
  void ShowGems(Vec2 from, int32_t gems);
  void ShowBooster(Vec2 from, const Reward&, int before);  // beside those that came before it
  void ShowRewardPopup(const Reward&);
};

}  // namespace tumbro
