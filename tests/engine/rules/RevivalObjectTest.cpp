/*
 * Asks for revival offers in different situations and checks how they are to be paid: free, with
 * gems or with a video. Each test changes the shared case and draws again. Where chance decides, a
 * thousand offers are counted.
 */
#include "engine/rules/RevivalObject.h"

#include <gtest/gtest.h>

#include "platform/base/Random.h"

namespace tumbro {
namespace {

using enum RevivalPriceType;

struct RevivalObjectTest : testing::Test {
  Random random{5};
  // Three earlier revivals put the player past the introduction, so the ordinary rules apply
  // unless a test lowers the count.
  RevivalCase now{.tutorialRevivalCount = 3};

  RevivalObject Offer() { return GetRevivalOfferObject(now, random); }
  // How many of a thousand offers cost a video.
  int Videos() {
    int videos = 0;
    for (int i = 0; i < 1000; i++) videos += Offer().revivalOfferPriceType == RewardedAd;
    return videos;
  }
};

TEST_F(RevivalObjectTest, NewPlayersGetToKnowEachPrice) {
  now.tutorialRevivalCount = 0;
  EXPECT_EQ(Offer().revivalOfferPriceType, Free);
  for (int count : {1, 2}) {
    now.tutorialRevivalCount = count;
    EXPECT_EQ(Offer().revivalOfferPriceType, IAP);
    EXPECT_EQ(Offer().revivalIAPPrice, 50);
  }
  // The count is still 2 from the loop, so only the loaded video makes the difference.
  now.videoLoaded = true;
  EXPECT_EQ(Offer().revivalOfferPriceType, RewardedAd);
}

TEST_F(RevivalObjectTest, LaterRevivalsOfAGameCostMoreAndBringABooster) {
  struct Case {
    int used, price;
    bool smasher, collector;
    std::optional<BoosterName> booster;
  };
  // The price doubles with each revival used: 50, 100, 200, 400. The first brings no booster.
  // After that the smasher gives CleanBoard, the collector CleanColor, and having neither gives
  // BlowingBrick.
  for (const Case& each :
       {Case{0, 50, true, true, {}}, Case{1, 100, false, false, BoosterName::BlowingBrick},
        Case{1, 100, false, true, BoosterName::CleanColor}, Case{1, 100, true, false, BoosterName::CleanBoard},
        Case{2, 200, false, true, BoosterName::CleanColor}, Case{3, 400, false, false, BoosterName::BlowingBrick}}) {
    now.revivalsUsedInThisGame = each.used;
    now.smasherUnlocked = each.smasher;
    now.collectorUnlocked = each.collector;
    RevivalObject offer = Offer();
    EXPECT_EQ(offer.revivalOfferPriceType, IAP) << each.used;
    EXPECT_EQ(offer.revivalIAPPrice, each.price);
    EXPECT_EQ(offer.offerBundledBooster, each.booster) << each.used;
  }
}

TEST_F(RevivalObjectTest, GemsGetLikelierWithTheScoreAndWithAnOpenQuest) {
  now.videoLoaded = true;
  now.score = 2999;
  EXPECT_EQ(Videos(), 1000);
  now.score = 10000;
  // Five parts of eight make 625 videos, and with a quest five of eleven make 454. The margins of
  // 60 keep the two ranges apart, 565 to 685 against 394 to 514.
  EXPECT_NEAR(Videos(), 1000 * 5 / 8, 60);
  now.isActiveQuest = true;
  EXPECT_NEAR(Videos(), 1000 * 5 / 11, 60);
}

TEST_F(RevivalObjectTest, WhoeverDeclinedGemsTwiceIsOfferedAVideo) {
  now.cancelledGemRevivalCount = 2;
  // Three used revivals would otherwise mean a dear offer, yet the video wins as long as one is
  // loaded.
  now.revivalsUsedInThisGame = 3;
  now.videoLoaded = true;
  EXPECT_EQ(Offer().revivalOfferPriceType, RewardedAd);
  now.videoLoaded = false;
  EXPECT_EQ(Offer().revivalOfferPriceType, IAP);
}

TEST_F(RevivalObjectTest, ReportsTellWhatAVideoWouldHaveChanged) {
  RevivalObject offer = Offer();  // at score 0 only videos are drawn
  EXPECT_EQ(offer.revivalOfferPriceType, IAP);
  // The draw gives a video, but none is loaded, so gems are asked instead. The assumed fields keep
  // what was drawn, and a video has no gem price.
  EXPECT_EQ(offer.assumedPriceType, RewardedAd);
  EXPECT_EQ(offer.assumedIAPPrice, 0);
}

}  // namespace
}  // namespace tumbro
