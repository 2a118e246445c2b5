/*
 * Puts the rules of the daily gifts and of the time away to the test without any scene, by handing
 * them made-up dates and player records. Most calendar tests start with Taken, which writes a week
 * whose last gift has been claimed. Check then looks at a later date and draws the gift that is
 * due, and Take hands it out and marks it as claimed. WhatIsDue gives the verdict on a date by
 * itself. All of them work on the one player record of the fixture's services, so the order of the
 * calls decides the result.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "progression/Prepare.h"
#include "progression/gifts/DailyCalendar.h"
#include "progression/gifts/OfflineRewardManager.h"

namespace tumbro {
namespace {

// The day may run past the end of the month, because whole days are added to the first:
// December(200) is 18 June 2027.
DateTime December(int day, int hour = 12, int minute = 0) {
  return DateTime::Of(2026, 12, 1, hour, minute, 0, DateTime::Kind::Local) + Ticks(std::chrono::hours(24) * (day - 1));
}

// The members are made in this order: the services have to stand before Player() is asked for, and
// the scratch folder outlives both.
struct Calendar : testing::Test {
  ScratchFolder scratch;
  Services services;
  UserPref& player = Player();

  // The folder is set before PrepareProgression, so that the preparation already finds the test's
  // own data.
  Calendar() {
    The<Folders>().data = scratch.path;
    PrepareProgression();
  }
  // Leaves nothing waiting, since both times are the same. Five ended games are more than the two
  // that the first gift needs.
  void Taken(int weekday, DateTime when) {
    player.count_TotalGameEnd = 5;
    player.currentRewardDay = weekday;
    // Each list has one entry for each of the seven weekdays, counted from 0. Weekday 2, for
    // example, has type 10 and amount 40.
    player.rewardTypesMemorised = "5;7;10;2;8;9;0";
    player.rewardAmounMemorised = "0;0;40;0;0;0;0";
    player.lastTimeGameOpened = player.lastTimeGameOpenedandRewardsClaimed = when;
  }
};

TEST_F(Calendar, EachDayHasItsGift) {
  using enum DailyCalendar::Due::What;
  struct Case {
    int weekday;  // of the last gift, which was taken
    DateTime taken, now;
    DailyCalendar::Due due;
  };
  // Dates count here, not hours. Two minutes over midnight bring the gift of weekday 3, while
  // almost 24 hours within one date bring nothing. After weekday 6 the week starts again at 0, and
  // so it does when a day is left out. The welcome back comes from the fifteenth day on: the 24th
  // is still without it, the 25th has it.
  const Case cases[] = {
      {2, December(10, 0, 1), December(10, 23, 59), {Nothing}},
      {2, December(10, 23, 59), December(11, 0, 1), {Gift, 3}},
      {6, December(10), December(11), {Gift, 0}},
      {2, December(10), December(12, 0), {Gift, 0}},
      {2, December(10), December(24, 23, 59), {Gift, 0}},
      {2, December(10), December(25, 0), {Gift, 0, true}},
      {2, December(300), December(11), {Gift, 3}},        // the clock had been wrong
      {2, December(11, 1), December(10, 19), {Nothing}},  // from Berlin to New York
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.now.ToText());
    Taken(each.weekday, each.taken);
    DailyCalendar::Due due = DailyCalendar::WhatIsDue(each.now);
    EXPECT_EQ(due.what, each.due.what);
    EXPECT_EQ(due.welcomeBack, each.due.welcomeBack);
    // The day means something only when there is a gift.
    if (due.what == Gift) {
      EXPECT_EQ(due.day, each.due.day);
    }
  }
}

TEST_F(Calendar, TheFirstGiftComesAfterTwoGames) {
  using enum DailyCalendar::Due::What;
  for (auto [games, what] : {std::pair{0, Nothing}, {1, Nothing}, {2, Gift}}) {
    player.count_TotalGameEnd = games;
    EXPECT_EQ(DailyCalendar::Check(December(10)).what, what) << games;
  }
  EXPECT_EQ(DailyCalendar::Today(), 0);
}

// The second Check on the same date finds the gift waiting and must leave the drawn week alone.
// Weekday 2 was taken last, so what Take pays is the fourth entry, drawn[3].
TEST_F(Calendar, AGiftIsDrawnOnceAndTakenOnce) {
  Taken(2, December(10));
  DailyCalendar::Check(December(11));
  auto drawn = DailyCalendar::ReadMemory();
  EXPECT_EQ(DailyCalendar::Check(December(11, 20)).what, DailyCalendar::Due::Waiting);
  EXPECT_EQ(DailyCalendar::ReadMemory(), drawn);
  EXPECT_EQ(DailyCalendar::Take(December(11, 20)), RewardProvider::GetRewardInfo(drawn[3]));
  EXPECT_TRUE(DailyCalendar::Take(December(11, 20)).empty());

  Taken(1, December(10));  // a charger, which lies in another record
  // Moving on just the opening time makes a gift wait without a draw. It is saved in that state,
  // so the empty answer after loading shows that Take itself put the claim on disk.
  player.lastTimeGameOpened = December(11);
  SavePlayer();
  EXPECT_FALSE(DailyCalendar::Take(December(11)).empty());
  The<IOManager>().LoadPlayerRecords();
  EXPECT_TRUE(DailyCalendar::Take(December(11)).empty()) << "after a kill";
}

// The gift of weekday 3 was drawn on the 11th and left lying. The 12th doesn't offer it again but
// starts the week anew, as after a day without a visit.
TEST_F(Calendar, WhatWasNotTakenIsGoneTheNextDay) {
  Taken(2, December(10));
  DailyCalendar::Check(December(11));
  auto due = DailyCalendar::WhatIsDue(December(12));
  EXPECT_EQ(due.what, DailyCalendar::Due::Gift);
  EXPECT_EQ(due.day, 0);
}

// A clock that runs ahead to June and comes back must neither bring a second gift on the 10th nor
// hold up the one of the 11th.
TEST_F(Calendar, AClockThatGoesToAndFroGivesNoSecondGift) {
  Taken(2, December(10));
  DailyCalendar::Check(December(200));
  EXPECT_EQ(DailyCalendar::Check(December(10, 20)).what, DailyCalendar::Due::Nothing);
  EXPECT_EQ(DailyCalendar::Check(December(11)).what, DailyCalendar::Due::Gift);
}

TEST_F(Calendar, WhoFliesToAndFroHasOneGiftADay) {
  Taken(2, December(10));
  int gifts = 0;
  // Five looks on two dates that alternate. The 10th had its gift before, so just one more may
  // come, for the 11th.
  for (DateTime now : {December(11, 1), December(10, 19), December(11, 2), December(10, 20), December(11, 20)}) {
    DailyCalendar::Check(now);
    gifts += !DailyCalendar::Take(now).empty();
  }
  EXPECT_EQ(gifts, 1);
  for (DateTime now : {December(13, 1), December(11, 23), December(13, 1), December(11, 23)}) {  // over the date line
    DailyCalendar::Check(now);
    gifts += !DailyCalendar::Take(now).empty();
  }
  EXPECT_EQ(gifts, 2);
}

// Too few entries, a word in place of a number, and numbers out of range. A gift must come in each
// case.
TEST_F(Calendar, ADamagedWeekGoesOn) {
  for (const char* text : {"1;2", "one;2;3;4;5;6;7", "99;-5;3;4;5;6;7"}) {
    Taken(2, December(10));
    player.rewardTypesMemorised = text;
    DailyCalendar::Check(December(11));
    EXPECT_FALSE(DailyCalendar::Take(December(11)).empty()) << text;
  }
}

TEST_F(Calendar, TheChancesOfADayMakeAHundred) {
  const auto& days = The<RewardProvider>().days;
  ASSERT_EQ(days.size(), size_t(DailyCalendar::week));
  for (const auto& day : days) {
    float sum = 0;
    // The sum is compared exactly, so the percentages have to be ones that floats add without a
    // remainder, as 60 and 40.
    for (const auto& chance : day.chances) sum += chance.percent;
    EXPECT_EQ(sum, 100);
  }
}

// Nothing is prepared in these services, so there is nobody to give a Shamo. The chances do add up
// to 100, which leaves the giver as the fault, and the 3 in the answer is the last value of the
// faulty chance.
TEST(DailyGifts, MayOnlyHoldWhatSomebodyCanGive) {
  Services nobodyGivesShamo;
  RewardProvider table;
  table.days = {{{{"gem5", 60, 2}, {"bundle4", 40, 3}}}};
  EXPECT_EQ(table.FindFault(), "3: nobody can give a Shamo");
}

TEST(OfflineRewardTest, GrowsWithTheTimeAndTheVillage) {
  struct Case {
    int minutes, tribe, gems, shamo;
  };
  // In tribe 0 the amounts follow the time and are rounded to the nearest: 61 of 180 minutes make
  // 135.6 of 400 shamo, so 136. The later rows show that the tribe raises the shamo.
  for (auto [minutes, tribe, gems, shamo] : std::initializer_list<Case>{{60, 0, 3, 133},
                                                                        {61, 0, 3, 136},
                                                                        {180, 0, 10, 400},
                                                                        {190, 1, 10, 480},
                                                                        {140, 10, 8, 600},
                                                                        {450, 27, 24, 2560}}) {
    auto rewards = OfflineRewardManager::RewardFor(minutes, tribe);
    EXPECT_EQ(rewards[0].amount, gems) << minutes << " minutes in tribe " << tribe;
    EXPECT_EQ(rewards[1].amount, shamo) << minutes << " minutes in tribe " << tribe;
  }
}

}  // namespace
}  // namespace tumbro
