#pragma once
#include "engine/outside/PresentUtility.h"

namespace tumbro {

// Short bricks carry a present now and then, when there is a video to get it with.
class PresentBricks final : public PresentUtility {
 public:
  bool popupFirst = false;  // no more than the panel is in anybody's way

  bool IsEligibleToCreatePresentBlock_v3() override;
  bool DecideForPresentBlockPopup() override { return popupFirst; }
  void AddPresentToPiggyBank(const Reward& present) override;
  void SaveRecordsForPiggyBank(const Reward& presentGiven, bool willAddToTotalAmount) override;
};

void ManageLastDayReward();  // a new day begins with nothing collected

}  // namespace tumbro
