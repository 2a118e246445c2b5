// Reads dates that may have been written by any device or person.
#pragma once
#include <string_view>

#include "platform/base/DateTime.h"

namespace tumbro::TimeHelper {

// Both give the minimum for what they can't read. Dates as programs write them: the year or the month first.
DateTime ParseGenerally(std::string_view);
// Also as people of any country write them. Where two ways of reading fit, the earlier date counts.
DateTime ParseToDateTime(std::string_view);

}  // namespace tumbro::TimeHelper
