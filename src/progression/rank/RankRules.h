#pragma once
#include "seams/RankUtility.h"

namespace tumbro {

class RankRules final : public RankUtility {
 public:
  int32_t SaveCurrentXP(GameModeEnum, int32_t gameLevel, int32_t score, int32_t& xpIncrement) override;
  void DecideUnlockAbility(int32_t rank) override;
  float CalculateXpPercentInCurrentRank(int32_t rank, int32_t xp) override;

  static int32_t ExperienceOf(GameModeEnum, int32_t gameLevel, int32_t score);

 private:
  void GiveMaskOrGems(int32_t rank);
  void OpenWinter(int32_t rank);
};

void PrepareRank();

}  // namespace tumbro
