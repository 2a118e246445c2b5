// Reads dates that may have been written by any device or person.
#pragma once
#include <string_view>

#include "platform/base/DateTime.h"

namespace tumbro::TimeHelper {

// The minimum when nobody can read it. Where two ways of reading fit, the earlier date counts.
DateTime ParseToDateTime(std::string_view);

}  // namespace tumbro::TimeHelper
