/*
 * Checks DateTime against texts and against a zone with summer time, and Base64 against its
 * padding rules. DateTimeTest sets the process's zone for each test, and every local time here
 * depends on it.
 */
#include "platform/base/DateTime.h"

#include <gtest/gtest.h>

#include "platform/base/Zone.h"
#include "platform/files/Bytes.h"

namespace tumbro {
namespace {

struct DateTimeTest : testing::Test {
  // The sign counts westwards: CET-1 is one hour ahead of UTC, and summer time is two.
  Zone zone{"CET-1CEST,M3.5.0,M10.5.0/3"};
};

TEST_F(DateTimeTest, TextsComeBackAsTheyWere) {
  for (const char* text : {"0001-01-01T00:00:00", "2026-01-31T12:30:05.25", "9999-12-31T23:59:59.9999999Z",
                           "2026-07-01T12:00:00+02:00", "2026-01-01T12:00:00.0000001+01:00"}) {
    auto date = DateTime::FromText(text);
    ASSERT_TRUE(date) << text;
    EXPECT_EQ(date->ToText(), text);
  }
  // An offset other than the zone's own is converted: 12:00 at -05:30 is 17:30 UTC, which is 19:30
  // here.
  EXPECT_EQ(DateTime::FromText("2026-07-01T12:00:00-05:30")->ToText(), "2026-07-01T19:30:00+02:00");
  for (const char* text : {"", "2026", "2026-02-30", "2026-01-01T", "2026-01-01T24:00:00", "0000-01-01", "2026-01-01x",
                           "2026-01-01T12:00:00.", "-026-01-01"}) {
    EXPECT_FALSE(DateTime::FromText(text)) << text;
  }
}

TEST_F(DateTimeTest, LocalTimesFollowTheZone) {
  DateTime noon = DateTime::Of(2026, 7, 1, 12, 0, 0, DateTime::Kind::Utc);
  EXPECT_EQ(noon.ToLocal().ToText(), "2026-07-01T14:00:00+02:00");
  EXPECT_EQ(noon.ToLocal().ToUtc(), noon);
  EXPECT_EQ(noon.ToLocal().Midnight().TimeOfDay(), Ticks(0));
  EXPECT_EQ(noon.AddSeconds(-1e300).ticks, Ticks(0)) << "the first moment of all";
}

TEST_F(DateTimeTest, OnlyUtcGoesOnWhileTheClocksAreTurnedBack) {
  // Summer time ends at 01:00 UTC, so these are 02:50 and then 02:10 on the wall.
  DateTime before = *DateTime::FromText("2026-10-25T00:50:00Z"), after = *DateTime::FromText("2026-10-25T01:10:00Z");
  EXPECT_EQ(after - before, std::chrono::minutes(20));
  EXPECT_LT(after.ToLocal() - before.ToLocal(), Ticks(0)) << "as the clock on the wall";
  DateTime kept = DateTime::Of(2026, 7, 1, 12, 0, 0, DateTime::Kind::Local);
  // Unlike kinds are compared as moments: noon here is 10:00 UTC.
  EXPECT_EQ(*DateTime::FromText("2026-07-01T11:00:00Z") - kept, std::chrono::hours(1));
  EXPECT_LT(DateTime(), before);
}

TEST(BytesTest, AreBase64AsText) {
  for (const char* bytes : {"", "a", "ab", "abc", "abcd"}) EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
  EXPECT_EQ(ToBase64("ab"), "YWI=");
  for (const char* text : {"YWI", "YW=I", "Y!I=", "===="}) EXPECT_FALSE(FromBase64(text)) << text;
}

}  // namespace
}  // namespace tumbro
