/*
 * Works out from dates in the player's record whether a daily gift is due, draws it and pays it
 * out. WhatIsDue only reads; Check acts on its answer, stores the drawn package and moves the
 * opening date on. That a gift waits is not stored as such: it shows in the opening and claiming
 * dates falling on different days. Take ends the waiting by making the two equal.
 */
#include "progression/gifts/DailyCalendar.h"

#include <algorithm>
#include <chrono>

#include "persistence/AllOrNothing.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/time/TimeHelper.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "toolkit/services/CommonTools.h"

namespace tumbro {
namespace {

using Package = RewardProvider::Package;
using TimeHelper::DaysSince;

void WriteMemory(const DailyCalendar::Packages& packages) {
  std::vector<int32_t> ids, shamo;
  for (const Package& package : packages) {
    ids.push_back(package.id);
    shamo.push_back(package.shamo);
  }
  Player().rewardTypesMemorised = CommonTools::ConvertIntArrayToString(ids, ";");
  Player().rewardAmounMemorised = CommonTools::ConvertIntArrayToString(shamo, ";");
}

// Nobody knows any more what was in them.
DailyCalendar::Packages AnyPackages() {
  LogError("the gifts of the week can't be read: " + Player().rewardTypesMemorised);
  DailyCalendar::Packages packages;
  for (int day = 0; day <= DailyCalendar::Today(); ++day) packages[size_t(day)] = {The<Random>().Below(11), 1};
  return packages;
}

}  // namespace

int DailyCalendar::Today() {
  // The stored day can be -1 before the first gift, and the result serves as an index.
  return std::clamp(Player().currentRewardDay, 0, week - 1);
}

DailyCalendar::Packages DailyCalendar::ReadMemory() {
  const UserPref& player = Player();
  Packages packages;
  // An empty memory means that no week has begun, which is no error, unlike the unreadable lists
  // below.
  if (player.rewardTypesMemorised.empty()) return packages;
  auto ids = CommonTools::ConvertStringToIntArray(player.rewardTypesMemorised, ';');
  auto shamo = CommonTools::ConvertStringToIntArray(player.rewardAmounMemorised, ';');
  if (!ids || !shamo || ids->size() != week || shamo->size() != week) return AnyPackages();
  // Entries after today are dropped, so the rest of the week stays empty whatever was stored.
  for (size_t day = 0; day <= size_t(Today()); ++day) packages[day] = {(*ids)[day], (*shamo)[day]};
  return packages;
}

DailyCalendar::Due DailyCalendar::WhatIsDue(DateTime now) {
  constexpr int RegainedPlayerThreshold = 14, gamesBeforeTheFirst = 2;
  const UserPref& player = Player();
  DateTime opened = player.lastTimeGameOpened, claimed = player.lastTimeGameOpenedandRewardsClaimed;
  if (player.rewardTypesMemorised.empty()) {
    return {player.count_TotalGameEnd < gamesBeforeTheFirst ? Due::Nothing : Due::Gift};
  }
  bool waits = claimed.Midnight() != opened.Midnight();
  // Whole days without a visit: opened on Monday and now Thursday gives 3 - 1 = 2, yesterday gives
  // 0 and the same day -1. With an untaken gift it is counted from the last claim instead: claimed
  // Monday, opened Tuesday, now Wednesday gives 1, so the week starts again.
  int64_t missed = DaysSince(opened, now) - 1;
  if (missed == -1) return {waits ? Due::Waiting : Due::Nothing, Today()};
  // A gift that was never taken is gone, and its day doesn't count.
  if (waits) missed = claimed.IsMinimum() ? missed + 1 : DaysSince(claimed, now) - 1;
  if (missed == -1) return {};  // the clock has come back to a day that has had its gift
  if (missed >= RegainedPlayerThreshold) return {Due::Gift, 0, true};
  // Without a gap the next day follows, and after the last one comes (6 + 1) % 7 = 0.
  return {Due::Gift, missed > 0 ? 0 : (player.currentRewardDay + 1) % week};
}

DailyCalendar::Due DailyCalendar::Check(DateTime now) {
  UserPref& player = Player();
  Due due = WhatIsDue(now);
  DateTime& opened = player.lastTimeGameOpened;
  // A time on the same day that is not later than the stored one brings nothing new, so the record
  // is neither changed nor saved.
  if (due.what != Due::Gift && now <= opened && DaysSince(opened, now) == 0) return due;
  if (due.what == Due::Gift) {
    player.currentRewardDay = due.day;
    Packages packages = due.day == 0 ? Packages() : ReadMemory();
    // The provider is asked with days from 1, the packages are stored from 0. A returning player's
    // gift is drawn as for day 7 but lies in place 0.
    packages[size_t(due.day)] = The<RewardProvider>().GetRewardByChance(due.welcomeBack ? week : due.day + 1);
    WriteMemory(packages);
  }
  // The claiming date stays behind, and this difference is what makes a new gift count as waiting.
  opened = now;
  SavePlayer();
  return due;
}

std::vector<Reward> DailyCalendar::Take(DateTime now) {
  if (WhatIsDue(now).what != Due::Waiting) return {};
  // Has to live until the return, as the claiming date, the grant and the save belong together.
  AllOrNothing whole;
  std::vector<Reward> rewards = RewardProvider::GetRewardInfo(ReadMemory()[size_t(Today())]);
  // Takes over the opening date and not the current time, because WhatIsDue compares these two. A
  // second call then finds nothing waiting and returns an empty list.
  Player().lastTimeGameOpenedandRewardsClaimed = Player().lastTimeGameOpened;
  Grant(rewards);
  SavePlayer();
  return rewards;
}

}  // namespace tumbro
