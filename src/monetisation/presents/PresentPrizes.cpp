/*
 * Draws a present at random, states its worth in gems and cuts it down to what the day still
 * allows. Boosters and gems are compared by that one worth, so a single daily limit holds for
 * both.
 */
#include "monetisation/presents/PresentPrizes.h"

#include <algorithm>
#include <array>
#include <string>

#include "persistence/FinancialHelper.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

// Up to where a number out of a million draws each prize: 5 to 15 gems, then a charger, a collector and a smasher.
constexpr std::array chances = {11642,  24577,  39129,  55760,  249785, 482615, 511719,
                                550524, 608732, 725147, 753718, 862372, 934808, 1000000};
constexpr int fewestGems = 5, charger = 11;
constexpr auto source = GemEarnedSources::PresentBlock;

}  // namespace

// Finds the first bound greater than n, so each bound belongs to the next prize: 11641 gives index
// 0 and 11642 gives index 1.
int determineRandomSpecialRewardIndex(int n) {
  return int(std::upper_bound(chances.begin(), chances.end(), n) - chances.begin());
}

Reward GetPresentObject(Random& random) {
  int index = determineRandomSpecialRewardIndex(random.Below(chances.back()));
  // Indices 0 to 10 become 5 to 15 gems; 11, 12 and 13 ask BestUnlocked for the booster of group
  // 0, 1 or 2.
  if (index < charger) return {RewardKind::Gem, index + fewestGems, source};
  return {KindOf(The<PlayerRecords>().gameBoosters.BestUnlocked(size_t(index - charger))), 1, source};
}

int32_t getPresentObjectGemValue(const Reward& present) {
  auto booster = BoosterOf(present.kind);
  return booster ? BoosterKinds::Of(*booster).gems : present.amount;
}

Reward adjustPresentObject(const Reward& present, int32_t collectedToday, Random& random) {
  int32_t room = dailyRewardedAdGemsLimit - collectedToday;
  // With 45 collected the room is 5: a present worth 4 passes unchanged, one worth 5 is replaced
  // by newly drawn gems, even if it was a booster.
  if (getPresentObjectGemValue(present) < room) return present;
  int gems = random.Range(1, room);
  LogInfo("adjustPresentObject: new gemValue " + std::to_string(gems));
  return {RewardKind::Gem, gems, source};
}

}  // namespace tumbro
