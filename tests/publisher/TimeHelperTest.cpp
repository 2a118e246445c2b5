/*
 * Hands date texts in many layouts to ParseToDateTime and compares the result, written out in one
 * fixed form. What cannot be read gives the first moment of year 1.
 */
#include "publisher/time/TimeHelper.h"

#include <gtest/gtest.h>

namespace tumbro {
namespace {

TEST(TimeHelper, ReadsDatesOfAnyDevice) {
  struct Case {
    const char* text;
    const char* read;
  };
  // A first number of 31 can only be a day, and 12:08 AM becomes 00:08. 31.02 has a readable
  // layout but names no day, so it fails too.
  for (auto [text, read] : {Case{"2024-03-05 07:08:09", "2024-03-05T07:08:09"},
                            {"2024-03-05T07:08:09Z", "2024-03-05T07:08:09Z"},
                            {"05.03.2024 07:08:09", "2024-03-05T07:08:09"},
                            {"3/4/2024 7:08:09", "2024-03-04T07:08:09"},  // the earlier of both
                            {"31/1/2024 12:08:09 AM", "2024-01-31T00:08:09"},
                            {"2024/3/5 PM 01:08:09", "2024-03-05T13:08:09"},
                            {"5-Mar 24 07:08:09", "2024-03-05T07:08:09"},
                            {"5.3.2024 'г.' 7:08:09", "0001-01-01T00:00:00"},
                            {"5.3.2024 г. 7:08:09", "2024-03-05T07:08:09"},
                            {"2024-03-05|07.08.09", "2024-03-05T07:08:09"},
                            {"31.02.2024 07:08:09", "0001-01-01T00:00:00"},
                            {"", "0001-01-01T00:00:00"}}) {
    EXPECT_EQ(TimeHelper::ParseToDateTime(text).ToText(), read) << text;
  }
}

}  // namespace
}  // namespace tumbro
