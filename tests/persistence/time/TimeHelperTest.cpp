/*
 * Checks that dates written in the formats of many regions are read alike, and that times are
 * counted and written as expected. Text that can't be read gives the minimum date, the first day
 * of year 1. The counting test replaces the wall clock by a fixed one, so its results can be
 * worked out by hand.
 */
#include "persistence/time/TimeHelper.h"

#include <gtest/gtest.h>

#include "platform/base/Services.h"

namespace tumbro {
namespace {

TEST(TimeHelper, ReadsDatesOfAnyDevice) {
  struct Case {
    const char* text;
    const char* read;
  };
  // A trailing Z survives in the result, so the kind of time is checked along with its digits.
  // Years of other calendars are converted: 2569 is Buddhist and gives 2569 - 543 = 2026, and
  // 1/9/1447 is Islamic and gives 18 February 2026.
  for (auto [text, read] : {Case{"2024-03-05 07:08:09", "2024-03-05T07:08:09"},
                            {"2024-03-05T07:08:09Z", "2024-03-05T07:08:09Z"},
                            {"05.03.2024 07:08:09", "2024-03-05T07:08:09"},
                            {"3/4/2024 7:08:09", "2024-03-04T07:08:09"},  // the earlier of both
                            {"2024-03-05 7:08", "2024-03-05T07:08:00"},
                            {"3/4/2024 7:08 pm", "2024-03-04T19:08:00"},
                            {"31/1/2024 12:08:09 AM", "2024-01-31T00:08:09"},
                            {"2024/3/5 PM 01:08:09", "2024-03-05T13:08:09"},
                            {"5-Mar 24 07:08:09", "2024-03-05T07:08:09"},
                            {"5.3.2024 'г.' 7:08:09", "0001-01-01T00:00:00"},
                            {"5.3.2024 г. 7:08:09", "2024-03-05T07:08:09"},
                            {"2024-03-05|07.08.09", "2024-03-05T07:08:09"},
                            {"1/9/1447 7:08:09 م", "2026-02-18T19:08:09"},
                            {"30/12/1500 7:08:09 ص", "2077-11-16T07:08:09"},
                            {"31/12/2569 7:08", "2026-12-31T07:08:00"},
                            {"31/12/2026 7:08", "0001-01-01T00:00:00"},  // not Thailand's year 2026
                            {"31.02.2024 07:08:09", "0001-01-01T00:00:00"},
                            {"", "0001-01-01T00:00:00"}}) {
    EXPECT_EQ(TimeHelper::ParseToDateTime(text).ToText(), read) << text;
  }
}

TEST(TimeHelper, CountsAndWritesTime) {
  struct FixedClock : WallClock {
    // One day, one hour and one second after the start of 1970: 86400 + 3600 + 1 = 90001 seconds.
    Moment Now() const override { return DateTime::Of(1970, 1, 2, 1, 0, 1, DateTime::Kind::Utc).ToMoment(); }
  };
  Services services;
  services.Replace<WallClock>(std::make_unique<FixedClock>());
  EXPECT_EQ(TimeHelper::Get1970ToNowSeconds(), 90001);
  EXPECT_EQ(TimeHelper::Get1970ToNowMilliseconds(), 90001000);
  // GetTime_Sec and its relatives count in local time, so the zone's offset is added. One hour
  // east of UTC it is 3600, which gives 93601 seconds, 26 hours and 1 day.
  int64_t aside = std::chrono::duration_cast<std::chrono::seconds>(DateTime::Now() - DateTime::UtcNow()).count();
  EXPECT_EQ(TimeHelper::GetTime_Sec(), 90001 + aside);
  EXPECT_EQ(TimeHelper::GetTime_Hour(), (90001 + aside) / 3600);
  EXPECT_EQ(TimeHelper::GetTime_Day(), (90001 + aside) / 86400);
  // Hours aren't wrapped into days: 90000 seconds are written as 25 hours.
  for (auto [seconds, text] : {std::pair{3725, "01 : 02 : 05"}, {90000, "25 : 00 : 00"}}) {
    EXPECT_EQ(TimeHelper::FormatTime(seconds), text);
  }
  EXPECT_EQ(TimeHelper::AddZero(-3), "-3");
}

}  // namespace
}  // namespace tumbro
