/*
 * Turns a finished game into experience, and a new rank into gifts. SaveCurrentXP books the points
 * and, on a rise, lets DecideUnlockAbility collect the gifts of the new rank, hand them out and
 * put them into the RankChest for display. Give may rewrite a gift while handing it out, so the
 * chest is filled only afterwards.
 */
#include "progression/rank/RankRules.h"

#include <algorithm>
#include <array>

#include "analytics/GameLog.h"
#include "engine/boosters/BoosterManager.h"
#include "engine/rules/Constants.h"
#include "engine/state/GameData.h"
#include "hud/display/shaman/Shaman.h"
#include "hud/results/ModesManager.h"
#include "hud/results/RankChest.h"
#include "hud/results/XPRankCircle.h"
#include "persistence/AllOrNothing.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "persistence/records/Sums.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

constexpr int32_t shamansRank = 4, firstMasksRank = 5;

int32_t HowManyGemsToGive() {
  constexpr std::array<int32_t, 5> gifts{10, 15, 20, 25, 30};
  return The<Random>().Pick(gifts);
}

}  // namespace

int32_t RankRules::ExperienceOf(GameModeEnum mode, int32_t gameLevel, int32_t score) {
  constexpr int32_t leastScore = 25, fullUpTo = 15;
  bool counts = mode == GameModeEnum::TimeBased || mode == GameModeEnum::Normal;
  if (!counts || score < leastScore) return 0;
  // Levels up to 15 count in full, later ones by half, rounded down: level 20 gives 5 / 2 + 15 =
  // 17, and level 16 still gives 15.
  return gameLevel > fullUpTo ? (gameLevel - fullUpTo) / 2 + fullUpTo : gameLevel;
}

int32_t RankRules::SaveCurrentXP(GameModeEnum mode, int32_t gameLevel, int32_t score, int32_t& xpIncrement) {
  AllOrNothing whole;
  UserPref& player = Player();
  xpIncrement = ExperienceOf(mode, gameLevel, score);
  LogInfo("### xpIncrement before:" + std::to_string(xpIncrement > 0 ? gameLevel : 0));
  LogInfo("### xpIncrement after:" + std::to_string(xpIncrement));
  // Ranks start at 1, so a stored 0 is lifted before the need is looked up.
  player.shamanRank = std::max(player.shamanRank, 1);
  int32_t oldRank = player.shamanRank, oldXP = player.currentXP;
  int32_t need = Constants::XpRankMapping(oldRank);
  AddTo(player.currentXP, xpIncrement);
  bool risen = player.currentXP >= need;
  // One call raises the rank by one at most, and the surplus is carried over: with a need of 10, 8
  // points plus 6 leave 4 in the next rank.
  if (risen) {
    player.shamanRank++;
    player.currentXP -= need;
  }
  SavePlayer(CloudCopy::Soon);
  if (risen) {
    if (auto* winter = SingletonManager::Get<ButtonWinter_EndGame>()) winter->CheckLockActivation();
    DecideUnlockAbility(player.shamanRank);
  }
  if (auto* circle = SingletonManager::Get<XPRankCircle>()) {
    circle->ShowRankAnim(oldRank, oldXP, player.shamanRank, player.currentXP, xpIncrement);
  }
  // After a rise this is 0, even when points were carried over; currentXP holds the real number.
  return risen ? 0 : player.currentXP;
}

std::vector<Gift> RankRules::GiftsOf(int32_t rank, std::span<const BoosterKind> boosters) {
  std::vector<Gift> gifts;
  for (const BoosterKind& booster : boosters) {
    if (booster.rank == rank) gifts.push_back({{booster.reward, 1}, rank});
  }
  // Rank 4 gets the Shaman entry besides its boosters, and rank 5 gets a mask besides them. Any
  // other rank gets a mask only if no booster belongs to it.
  if (rank == shamansRank) {
    gifts.push_back({{}, rank, Congratulation::Shaman});
  } else if (rank == firstMasksRank || gifts.empty()) {
    gifts.push_back({{RewardKind::Mask}, rank});
  }
  return gifts;
}

void RankRules::DecideUnlockAbility(int32_t rank) {
  The<GameLog>().LogRankUp(rank);
  std::vector<Gift> gifts = GiftsOf(rank, BoosterKinds::All());
  for (Gift& gift : gifts) Give(gift);
  // Added after the loop because Give has no case for it and would treat it as a mask or gems.
  if (OpensWinter(rank)) gifts.push_back({{}, rank, Congratulation::Winter});
  The<RankChest>().Put(rank, gifts);
}

void RankRules::Give(Gift& gift) {
  if (gift.congratulationType == Congratulation::Shaman) return The<CharacterManager>().UnlockCharacter();
  if (auto booster = BoosterOf(gift.reward.kind)) return The<BoosterManager>().UnlockBooster(*booster);
  bool wantsMask = gift.unlockRank == firstMasksRank || The<Random>().Range(0, 2) == 1;
  // Gems take the mask's place when the draw is against it, in winter, or when no further mask
  // could be unlocked. The tests stand in this order so that a mask is unlocked only when the
  // others hold.
  if (wantsMask && !The<GameData>().IsWinter() && The<ShamanRanking>().UnlockNextShamanMask()) return;
  // Written back into the caller's gift, so that the chest shows the gems that were really given.
  gift.reward = {RewardKind::Gem, HowManyGemsToGive(), GemEarnedSources::RankUpReward};
  Grant({gift.reward});
}

bool RankRules::OpensWinter(int32_t rank) {
  constexpr int32_t behindRank = 1, announcedAt = 15;
  ButtonWinter_EndGame::SettleVersion();
  UserPref& player = Player();
  int32_t version = player.winterVersionUnlocked_BackwardCompatibility;
  bool known = player.winterThemePresentedToPlayer || player.winterThemeUsed || version != behindRank;
  // Rank 15 always announces winter, lower ranks never do. A higher rank does so only while winter
  // is still unknown: the first rise to 16 may return true, and the flag set below then makes 17
  // return false.
  if (rank < announcedAt || (rank > announcedAt && known)) return false;
  player.winterThemePresentedToPlayer = true;
  SavePlayer(CloudCopy::Soon);
  return true;
}

float RankRules::CalculateXpPercentInCurrentRank(int32_t rank, int32_t xp) {
  int32_t need = Constants::XpRankMapping(rank);
  // A rank without a need gives 0 instead of a division by zero; 30 points of 120 give 0.25.
  return need > 0 ? float(xp) / float(need) : 0;
}

}  // namespace tumbro
