/*
 * Works out what the player is asked for to go on after an overflow: nothing, a video or gems,
 * sometimes with a booster added. GetRevivalOfferObject tests its cases from top to bottom and the
 * first that fits returns, so their order is part of the rules: the stages of getting to know
 * prices, then players who keep declining gems, then later revivals, and last a draw weighted by
 * score. Nothing is kept between calls; the outcome hangs on the RevivalCase and the Random handed
 * in.
 */
#include "engine/rules/RevivalObject.h"

#include <string>

#include "platform/base/Log.h"
#include "platform/base/Random.h"

namespace tumbro {
namespace {

constexpr int rewardedWeight = 5;

struct Band {
  int32_t fromScore;
  int iapWeight;
};
constexpr std::array revivalProbabilityMap = {
    Band{0, 0},       Band{500, 0},      Band{3000, 1},     Band{5000, 1},     Band{10000, 3},       Band{20000, 5},
    Band{30000, 8},   Band{50000, 10},   Band{100000, 15},  Band{150000, 20},  Band{200000, 25},     Band{300000, 30},
    Band{500000, 30}, Band{1000000, 40}, Band{1500000, 45}, Band{2000000, 95}, Band{2147483000, 95},
};

int IapWeight(int32_t score) {
  // The last band reached wins, so the map must stay sorted by score: 12000 passes 0, 500, 3000,
  // 5000 and 10000 and gets 3. A score below zero reaches no band and weighs 0.
  int weight = 0;
  for (const Band& band : revivalProbabilityMap) {
    if (band.fromScore <= score) weight = band.iapWeight;
  }
  return weight;
}

RevivalObject Gems(int32_t price) {
  return {.revivalOfferPriceType = RevivalPriceType::IAP, .revivalIAPPrice = price, .offerBundledBooster = {}};
}

RevivalObject Video() {
  return {.revivalOfferPriceType = RevivalPriceType::RewardedAd,
          .offerBundledBooster = {},
          .assumedPriceType = RevivalPriceType::RewardedAd};
}

RevivalObject AsAssumed(RevivalObject offer) {
  offer.assumedPriceType = offer.revivalOfferPriceType;
  offer.assumedIAPPrice = offer.revivalIAPPrice;
  return offer;
}

enum class Bundle { AnyUnlocked, Smasher };

BoosterName BoosterForBundle(Bundle criteria, const RevivalCase& now, Random& random) {
  if (now.smasherUnlocked) {
    // Nothing is drawn for Bundle::Smasher, as the left side of the && already fails: it gets
    // CleanBoard.
    bool collector = criteria == Bundle::AnyUnlocked && random.Below(2) == 0;
    return collector ? BoosterName::CleanColor : BoosterName::CleanBoard;
  }
  return now.collectorUnlocked ? BoosterName::CleanColor : BoosterName::BlowingBrick;
}

}  // namespace

RevivalObject GetRevivalOfferObject(const RevivalCase& now, Random& random) {
  int used = now.revivalsUsedInThisGame;
  bool tiredOfGems = now.cancelledGemRevivalCount >= 2;

  if (now.tutorialRevivalCount <= 0) return {};
  if (now.tutorialRevivalCount == 1) return AsAssumed(Gems(now.reviveCosts[0]));
  if (now.tutorialRevivalCount == 2) return now.videoLoaded ? Video() : AsAssumed(Gems(now.reviveCosts[0]));

  if (now.videoLoaded && tiredOfGems) return Video();
  if (used >= 2) {
    if (used > 3) LogError("###ERROR! Revive used in this game :" + std::to_string(used));
    // The third revival takes price 2, each later one price 3, so the index never runs past the
    // four prices.
    RevivalObject offer = Gems(now.reviveCosts[used == 2 ? 2 : 3]);
    offer.offerBundledBooster = BoosterForBundle(Bundle::AnyUnlocked, now, random);
    return offer;
  }

  int iapWeight = IapWeight(now.score) * (now.isActiveQuest ? 2 : 1);
  // Videos weigh 5 against the gems' weight: 15 at 100000 points, 30 there in an active quest.
  // Below 3000 points gems weigh nothing.
  bool wouldBeVideo = random.Range(1, rewardedWeight + iapWeight + 1) <= rewardedWeight;
  if (now.videoLoaded && wouldBeVideo) return Video();

  RevivalObject offer = Gems(now.reviveCosts[used == 0 ? 0 : 1]);
  if (used == 1) offer.offerBundledBooster = BoosterForBundle(Bundle::Smasher, now, random);
  // An offer of gems gets past this line only when no video is loaded, so the report names the
  // video that would have been offered.
  if (!wouldBeVideo && !tiredOfGems) return AsAssumed(offer);
  offer.assumedPriceType = RevivalPriceType::RewardedAd;
  return offer;
}

}  // namespace tumbro
