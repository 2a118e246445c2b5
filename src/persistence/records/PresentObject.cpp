/*
 * Converts between a reward and the content of a present brick, which is either gems or a single
 * booster.
 */
#include "persistence/records/PresentObject.h"

#include "persistence/FinancialHelper.h"
#include "persistence/Reward.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"

namespace tumbro {

// A reward that is no booster is held as gems of its amount. A booster's amount isn't kept: it
// comes back as 1.
PresentObject::PresentObject(const Reward& reward) : boosterType(BoosterOf(reward.kind)) {
  if (boosterType) presentObjectType = PresentObjectType::Booster;
  if (!boosterType) gemAmount = reward.amount;
}

// It is a booster only if the type says so and the stored number has a row in `BoosterKinds`;
// otherwise it pays `gemAmount` gems.
PresentObject::operator Reward() const {
  constexpr auto source = GemEarnedSources::PresentBlock;
  bool isBooster = presentObjectType == PresentObjectType::Booster && boosterType;
  const BoosterKind* booster = isBooster ? BoosterKinds::Find(*boosterType) : nullptr;
  if (booster) return {booster->reward, 1, source};
  return {RewardKind::Gem, gemAmount, source};
}

Type PresentObject::Describe() {
  return Described<PresentObject>("PresentObject", {Field("PresentObjectType", &PresentObject::presentObjectType),
                                                    Field("GemAmount", &PresentObject::gemAmount),
                                                    Field("BoosterType", &PresentObject::boosterType)});
}

}  // namespace tumbro
