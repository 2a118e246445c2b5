// Dates as the village's record has them: "12/31/2026 23:59:59", in UTC.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/base/DateTime.h"

namespace tumbro {

std::string ToDateText(const DateTime&);
std::optional<DateTime> FromDateText(std::string_view);

}  // namespace tumbro
