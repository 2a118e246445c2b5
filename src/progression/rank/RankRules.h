#pragma once
#include "hud/results/RankUtility.h"

namespace tumbro {

class RankRules final : public RankUtility {
 public:
  int32_t SaveCurrentXP(GameModeEnum, int32_t gameLevel, int32_t score, int32_t& xpIncrement) override;
  float CalculateXpPercentInCurrentRank(int32_t rank, int32_t xp) override;

  static int32_t ExperienceOf(GameModeEnum, int32_t gameLevel, int32_t score);

 private:
  void DecideUnlockAbility(int32_t rank);
  void GiveMaskOrGems(int32_t rank);
  void OpenWinter(int32_t rank);
};

}  // namespace tumbro
