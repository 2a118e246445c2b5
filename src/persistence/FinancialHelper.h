// Where the player's gems come from and go to. What gives some is a `Reward`.
#pragma once
#include <array>
#include <cstdint>

#include "platform/base/Describe.h"

namespace tumbro {

enum class GemEarnedSources : int32_t {
  WelcomeGift = 0,
  BonusBlock = 1,
  PresentBlock = 2,
  DailyReward = 3,
  RewardedAdWatched = 4,
  RankUpReward = 5,
  TribeReward = 6,
  Purchase = 7,  // of boosters: no gems come from it
  OfflineReward = 8,
  SeasonReward = 9,
  MailReward = 10,
  ShamanTreasure = 11,
  ThemedOffer = 12,
  CardCollection = 13,
  RunningGame = 14,  // the village's currency that a game earns; it counts for that game
  Puzzle = 15,       // a layer of a jigsaw picture
};
inline auto Names(GemEarnedSources*) {
  return std::array{"WelcomeGift",       "BonusBlock",     "PresentBlock", "DailyReward",
                    "RewardedAdWatched", "RankUpReward",   "TribeReward",  "Purchase",
                    "OfflineReward",     "SeasonReward",   "MailReward",   "ShamanTreasure",
                    "ThemedOffer",       "CardCollection", "RunningGame",  "Puzzle"};
}

enum class GemSinkSources : int32_t { Mask, Booster, Revival, Energy, Plus5Step, Upgrade };
inline auto Names(GemSinkSources*) {
  return std::array{"Mask", "Booster", "Revival", "Energy", "Plus5Step", "Upgrade"};
}

class FinancialHelper {
 public:
  // Doesn't look at the balance. Whoever sells something calls `Pay`.
  void UsePlayerGems(int32_t amount, GemSinkSources);
};

}  // namespace tumbro
