// What going on after an overflow costs.
#pragma once
#include <array>
#include <cstdint>
#include <optional>

#include "persistence/records/GameBoosters.h"

namespace tumbro {

class Random;

enum class RevivalPriceType : int32_t {
  Free = 0,
  RewardedAd = 1,
  IAP = 2,  // gems
};
inline auto Names(RevivalPriceType*) {
  return std::array{"Free", "RewardedAd", "IAP"};
}

struct RevivalObject {
  RevivalPriceType revivalOfferPriceType = RevivalPriceType::Free;
  int32_t revivalIAPPrice = 0;
  std::optional<BoosterName> offerBundledBooster;  // comes with it

  // What it would be with a video at hand: for reports only.
  RevivalPriceType assumedPriceType = RevivalPriceType::Free;
  int32_t assumedIAPPrice = 0;
};

// Gems, for the first to the fourth in a game.
inline constexpr std::array<int32_t, 4> usualReviveCosts = {50, 100, 200, 400};

// All that decides about the price.
struct RevivalCase {
  std::array<int32_t, 4> reviveCosts = usualReviveCosts;
  int32_t tutorialRevivalCount = 0;      // how far the player knows revivals
  int32_t cancelledGemRevivalCount = 0;  // gem offers declined in a row
  int32_t revivalsUsedInThisGame = 0;
  int32_t score = 0;
  bool videoLoaded = false;
  bool isActiveQuest = false;
  bool smasherUnlocked = false, collectorUnlocked = false;
};

// New players get to know each price once. After that a draw decides between a video and gems, and gems get likelier
// with the score; later revivals of the same game always cost gems, and a booster comes with them.
RevivalObject GetRevivalOfferObject(const RevivalCase&, Random&);

}  // namespace tumbro
