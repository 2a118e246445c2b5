/*
 * Checks how a player's energy runs out and recharges, and how a booster refills, against a clock
 * the tests turn by hand. Energy isn't counted up step by step: it follows from a start time and
 * the time now, at one for 900 seconds, up to five. So most tests move the clock or the zone and
 * ask again.
 */
#include "persistence/records/UserPref.h"

#include <gtest/gtest.h>

#include "persistence/records/GameBoosters.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Services.h"
#include "platform/base/Zone.h"

namespace tumbro {
namespace {

using namespace std::chrono_literals;

struct TurnedClock : WallClock {
  Moment now = std::chrono::sys_days(std::chrono::year(2026) / 1 / 31);
  Moment Now() const override { return now; }
};

struct EnergyTest : testing::Test {
  // The services own the clock from here on. The bare pointer stays for turning it and is good as
  // long as they live.
  EnergyTest() { services.Replace<WallClock>(std::unique_ptr<WallClock>(clock)); }

  Services services;
  TurnedClock* clock = new TurnedClock;
  UserPref player;
};

TEST_F(EnergyTest, ANewPlayerIsFull) {
  EXPECT_EQ(player.NumEnergy(), 5);
  EXPECT_EQ(player.GetCurrentEnergyNumString(), "5/5");
  EXPECT_EQ(player.GetRechargeTimerString(), "");
  EXPECT_TRUE(player.UseEnergy());
  EXPECT_EQ(player.NumEnergy(), 4) << "recharging begins with the use";
  EXPECT_EQ(player.GetRechargeTimerString(), "(15:00)");
}

TEST_F(EnergyTest, RechargesUpToItsLimit) {
  player.SetEnergy(3);
  // SetEnergy leaves a hundredth on top, which later values carry along.
  EXPECT_NEAR(player.NumEnergy(), 3.01, .001);
  clock->now += 900s;
  EXPECT_NEAR(player.NumEnergy(), 4.01, .001);
  // Would bring four more, but 4.01 + 4 is cut to 5.
  clock->now += 3600s;
  EXPECT_EQ(player.NumEnergy(), 5);
  player.UseEnergy();
  EXPECT_EQ(player.NumEnergy(), 4) << "what came after the limit was lost";
}

TEST_F(EnergyTest, GiftsGoFirstAndDontRecharge) {
  // Above the limit of five, the other two are kept apart as consumable. The next use takes one of
  // those and leaves the start time alone.
  player.SetEnergy(7);
  EXPECT_EQ(player.numConsumableEnergy, 2);
  DateTime start = player.rechargeEnergyStartTime;
  EXPECT_TRUE(player.UseEnergy());
  EXPECT_EQ(player.NumEnergy(), 6);
  EXPECT_EQ(player.rechargeEnergyStartTime, start);
}

TEST_F(EnergyTest, ARestIsNotEnough) {
  player.SetEnergy(.9f);
  int calls = 0;
  // The first callback would add 10 and the second adds 1, so a sum of 1 tells which one ran and
  // that it ran once.
  EXPECT_FALSE(player.UseEnergy([&] { calls += 10; }, [&] { calls++; }));
  EXPECT_EQ(calls, 1);
  EXPECT_NEAR(player.NumEnergy(), .91, .001);
}

TEST_F(EnergyTest, NoFlightAndNoChangeOfTheClocksGivesOrTakesAny) {
  constexpr const char *berlin = "CET-1CEST,M3.5.0,M10.5.0/3", *newYork = "EST5EDT,M3.2.0,M11.1.0";
  clock->now = DateTime::FromText("2026-10-25T00:50:00Z")->ToMoment();  // ten minutes before an hour that comes twice
  Zone zone(berlin);
  player.SetEnergy(5);
  player.UseEnergy();
  // Half of 900 seconds, so 4 becomes 4.5, whatever zone is set.
  clock->now += 450s;
  for (const char* other : {newYork, "NZST-12", berlin}) {
    Zone::Set(other);
    EXPECT_EQ(player.NumEnergy(), 4.5) << other;
  }
  // Passes 01:00 UTC, when Berlin's clocks go back. It is 750 seconds since the use, and 750 / 900
  // = .833.
  clock->now += 300s;
  EXPECT_NEAR(player.NumEnergy(), 4.833, .001);

  clock->now += 12h;
  // Local time in Berlin, and 1350 / 900 = 1.5. FitEveryZone must run before the zone changes,
  // while that time can still be read rightly.
  player.rechargeEnergyStartTime = DateTime::Now() - Ticks(1350s);  // of an earlier version
  player.FitEveryZone();
  Zone::Set(newYork);
  EXPECT_EQ(player.NumEnergy(), 1.5);
}

TEST_F(EnergyTest, AClockThatWasAheadTakesNoneWhenTheTimeArrives) {
  player.UseEnergy();
  The<TimeManager_>().Turn(DateTime::UtcNow() - Ticks(24h));
  EXPECT_EQ(player.NumEnergy(), 4);
}

// With no network the device's clock counts, which has just been turned back.
TEST_F(EnergyTest, AClockTurnedBackDoesntStopIt) {
  player.SetEnergy(0);
  // The start time now lies 400 days ahead. Recharging must go on from the turned clock, and 30
  // minutes bring two.
  clock->now -= 400 * 24h;
  EXPECT_EQ(player.GetCurrentEnergyNumString(), "0/5");
  clock->now += 30min;
  EXPECT_EQ(player.GetCurrentEnergyNumString(), "2/5");
  EXPECT_TRUE(player.UseEnergy());
  The<TimeManager_>().Turn(DateTime::UtcNow());
  EXPECT_EQ(UserPref(player).GetCurrentEnergyNumString(), "1/5") << "of the cloud's copy";
  EXPECT_EQ(player.GetCurrentEnergyNumString(), "1/5");
}

TEST_F(EnergyTest, ABoosterComesBack) {
  Booster booster;
  booster.refreshSeconds = 600;
  EXPECT_EQ(booster.SecondsToRefill(), 0) << "never used";
  booster.lastUsed = DateTime::Now();
  clock->now += 10s;
  EXPECT_EQ(booster.SecondsToRefill(), 590);
  EXPECT_NEAR(booster.PercentToRefill(), .983, .001);
  // Would be a division by zero if the share were simply worked out.
  booster.refreshSeconds = 0;
  EXPECT_EQ(booster.PercentToRefill(), 0);
}

}  // namespace
}  // namespace tumbro
