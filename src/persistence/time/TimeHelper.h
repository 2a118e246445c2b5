// Reads dates that may have been written by any device or person, and writes spans of time.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "platform/base/DateTime.h"

namespace tumbro::TimeHelper {

// Both give the minimum for what they can't read. Dates as programs write them: the year or the month first.
DateTime ParseGenerally(std::string_view);
// Also as people of any country write them. Where two ways of reading fit, the earlier date counts.
DateTime ParseToDateTime(std::string_view);

std::string AddZero(int32_t);             // "07"
std::string FormatTime(int64_t seconds);  // "25 : 00 : 00"

// Days of the calendar since `last`, for what there is once a day. Who flies west may live through a day twice, and
// across the date line through two: they count as the same. Earlier still, and a clock had been wrong.
int64_t DaysSince(const DateTime& last, const DateTime& now);

// Since 1970 began, by this device's clock and time zone
Ticks timeDistance();
int32_t GetTime_Day();
int32_t GetTime_Hour();
int64_t GetTime_Sec();
// The same everywhere on earth
int64_t Get1970ToNowSeconds();
int64_t Get1970ToNowMilliseconds();

}  // namespace tumbro::TimeHelper
