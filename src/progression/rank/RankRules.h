#pragma once
#include <span>
#include <vector>

#include "hud/results/Congratulation.h"
#include "hud/results/RankUtility.h"

namespace tumbro {

struct BoosterKind;

class RankRules final : public RankUtility {
 public:
  int32_t SaveCurrentXP(GameModeEnum, int32_t gameLevel, int32_t score, int32_t& xpIncrement) override;
  float CalculateXpPercentInCurrentRank(int32_t rank, int32_t xp) override;

  static int32_t ExperienceOf(GameModeEnum, int32_t gameLevel, int32_t score);
  // In the order in which the player sees them. For a mask there may be gems.
  static std::vector<Gift> GiftsOf(int32_t rank, std::span<const BoosterKind>);

 private:
  void DecideUnlockAbility(int32_t rank);
  void Give(Gift&);
  bool OpensWinter(int32_t rank);
};

}  // namespace tumbro
