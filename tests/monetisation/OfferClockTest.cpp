/*
 * Checks when the offers of the shop run and when they announce themselves, with a clock that the
 * tests turn by hand. TurnTo moves that clock and also tells the time manager the hour; the offers
 * are then asked, and they write their pack, number and dates into the player's record, where the
 * tests read them. Moving the clock alone leaves the time unknown to the offers, which one test
 * uses on purpose.
 */
#include "monetisation/shop/OfferClock.h"

#include <gtest/gtest.h>

#include "Game.h"
#include "hud/flow/UpSellDecisionMaker.h"
#include "monetisation/presents/PiggyBank.h"
#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/application/Driver.h"
#include "platform/base/Services.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

using std::chrono::hours;
constexpr int day = 24;

// Stands still until a test moves it, so that dates written a moment apart are equal and hours can
// be compared exactly.
struct TurnedClock : WallClock {
  Moment now = std::chrono::sys_days(std::chrono::year(2026) / 3 / 1) + hours(12);
  Moment Now() const override { return now; }
};

class OfferClockTest : public testing::Test {
 protected:
  ScratchFolder folder;
  // Must come before the members below, which look up services while they are being initialised.
  Driver driver{SetupOf(folder)};
  // The constructor hands the ownership to the services; this pointer is kept only to turn the
  // clock and must not be deleted here.
  TurnedClock* clock = new TurnedClock;
  OfferManager& offers = The<OfferManager>();
  UserPref& player = Player();
  Moment begin = clock->now;

  OfferClockTest() { Services::Current().Replace<WallClock>(std::unique_ptr<WallClock>(clock)); }
  static Driver::Setup SetupOf(const ScratchFolder& folder) {
    Driver::Setup setup;
    setup.options = GameOptions();
    setup.options.data = folder.path;
    return setup;
  }
  // The clock is turned first, because the time passed on to the manager is read from it.
  void TurnTo(int hour) {
    clock->now = begin + hours(hour);
    The<TimeManager_>().Turn(DateTime::UtcNow());
  }
  bool At(int hour) {
    TurnTo(hour);
    return offers.IsAnyOfferActive();
  }
  double HoursLeft() { return Seconds(player.welcomeOfferEndDate - DateTime::Now()) / 3600; }
};

TEST_F(OfferClockTest, WhoComesOftenSeesEachOfferInItsTime) {
  struct Visit {
    int hour;
    bool runs;
    const char* pack;
    int32_t number;
  };
  // The first offer still runs at hour 71 and is over at hour 96. It comes a second time at hour
  // 121, still as number 1, and is over again at hour 144.
  const Visit visits[] = {
      {0, true, "WelcomeOffer", 1}, {3 * day - 1, true, "WelcomeOffer", 1},
      {4 * day, false, "None", 1},  {5 * day + 1, true, "WelcomeOffer", 1},  // once more
      {6 * day, false, "None", 1},
  };
  for (const Visit& visit : visits) {
    EXPECT_EQ(At(visit.hour), visit.runs) << visit.hour;
    EXPECT_EQ(player.activeOfferPack, visit.pack) << visit.hour;
    EXPECT_EQ(player.welcomeOfferPackNo, visit.number) << visit.hour;
  }
  EXPECT_FALSE(At(-day));  // the clock was turned back
}

// Nobody looks in between hours 0 and 144, so the offers catch up at the second visit: number 2
// already runs, with part of its time gone.
TEST_F(OfferClockTest, WhoComesBackLateFindsOneRunning) {
  At(0);
  EXPECT_TRUE(At(6 * day));
  EXPECT_EQ(player.activeOfferPack, "LongTimeOffer");
  EXPECT_EQ(player.welcomeOfferPackNo, 2);
  EXPECT_GE(HoursLeft(), 8);
  EXPECT_LT(HoursLeft(), 11);
}

TEST_F(OfferClockTest, LaterOffersAreRarer) {
  // The past offer ran for 12 hours and ended an hour ago. The next end is fixed although nothing
  // runs yet: for number 3 it lies 2 * 24 - 1 + 12 = 59 hours ahead, for number 4 it is 6 * 24 - 1
  // + 12 = 155.
  for (auto [number, gap] : {std::pair{3, 2}, {4, 6}}) {
    At(0);
    player.welcomeOfferPackNo = number;
    player.welcomeOfferStartDate = DateTime::Now() - hours(13);
    player.welcomeOfferEndDate = DateTime::Now() - hours(1);
    EXPECT_FALSE(At(0));
    EXPECT_NEAR(HoursLeft(), gap * day - 1 + 12, .01) << number;
  }
}

TEST_F(OfferClockTest, AWrongClockOfTheDeviceTakesNothingBeforeTheTimeIsKnown) {
  const DateTime now = DateTime::UtcNow(), end = now + hours(100);
  player.welcomeOfferStartDate = now - hours(1);
  player.welcomeOfferEndDate = now + hours(2 * day);
  player.piggyBankAmount = 600;
  player.piggyBankOfferEndDate = end;
  // The clock is set without telling the manager, a month too early and a month too late. Even the
  // late one, past both end dates, may neither end the offer nor empty the piggy bank.
  for (int wrong : {-30 * day, 30 * day}) {
    clock->now = begin + hours(wrong);
    The<PiggyBank>().ManagePiggyBankOffer();
    EXPECT_FALSE(offers.IsAnyOfferActive());
  }
  EXPECT_TRUE(At(1));
  The<PiggyBank>().ManagePiggyBankOffer();
  EXPECT_EQ(player.piggyBankAmount, 600);
  EXPECT_EQ(player.piggyBankOfferEndDate, end);
}

// Offers of a shop that sells.
struct Sold : OfferManager {
  // The times come from the real clock of offers, so only the answer to whether something is for
  // sale differs.
  OfferClock clock;
  bool IsAnyOfferActive() override { return clock.IsAnyOfferActive(); }
  bool IsForSale() const override { return true; }
};

TEST_F(OfferClockTest, EachShowsItselfOnce) {
  UpSellDecisionMaker shows;
  TurnTo(0);
  player.count_TotalGameEnd = 3;
  EXPECT_FALSE(shows.DecideToShowWelcomePackPopup_OnHomeScreen());  // it can't be had
  player.count_TotalGameEnd = 0;
  Services::Current().Replace<OfferManager>(std::make_unique<Sold>());
  EXPECT_FALSE(shows.DecideToShowWelcomePackPopup_OnHomeScreen());  // a new player
  player.count_TotalGameEnd = 3;
  // Hours 2 and 30 belong to the offer already shown at hour 1. After 8 days another one runs,
  // which may show itself once again.
  for (auto [hour, due] : {std::pair{1, true}, {2, false}, {30, false}, {8 * day, true}, {8 * day + 1, false}}) {
    TurnTo(hour);
    EXPECT_EQ(shows.DecideToShowWelcomePackPopup_OnHomeScreen(), due) << hour;
  }
}

}  // namespace
}  // namespace tumbro
