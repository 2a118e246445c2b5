/*
 * Sets a time zone and a locale for each row of a table and checks whether MayReport allows
 * reports before the player has answered, then that consent allows them whatever the row says.
 */
#include "persistence/Consent.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "persistence/Player.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

struct ConsentTest : testing::Test {
  ~ConsentTest() override {
    // The environment outlives a test, so the zone and locale of the last row would otherwise
    // reach later tests in this process.
    setenv("TZ", "UTC", 1);
    unsetenv("LC_ALL");
  }
};

TEST_F(ConsentTest, IsAskedForWhereTheLawWantsIt) {
  struct Case {
    const char *zone, *region;
    bool free;
  };
  for (const Case& c : std::initializer_list<Case>{{"Europe/Berlin", "en_US.UTF-8", false},
                                                   {"Europe/Zurich", "C", false},
                                                   {"GB", "en_US.UTF-8", false},  // an old name
                                                   {"America/New_York", "de_DE.UTF-8", false},
                                                   {"America/New_York", "en_US.UTF-8", true},
                                                   {":Asia/Tokyo", "C", true},
                                                   {"UTC", "en_US.UTF-8", false},  // that could be anywhere
                                                   {"CET-1CEST", "en_US.UTF-8", false}}) {
    setenv("TZ", c.zone, 1);
    setenv("LC_ALL", c.region, 1);
    // A new set for each row: the consent given below must not answer for the next one.
    Services services;
    EXPECT_EQ(MayReport(), c.free) << c.zone << ' ' << c.region;
    Player().consentGiven = 1;
    EXPECT_TRUE(MayReport());
  }
}

}  // namespace
}  // namespace tumbro
