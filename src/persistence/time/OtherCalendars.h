// Days that people count by other calendars than ours. Nothing for what is no day there.
#pragma once
#include <chrono>
#include <optional>

namespace tumbro {

// Saudi Arabia's, in its years 1318 to 1500: they began in 1900 and end in 2077.
std::optional<std::chrono::sys_days> DayOfUmmAlQura(int year, unsigned month, unsigned day);
// Thailand's counts the years from the death of Buddha.
std::optional<std::chrono::sys_days> DayOfThailand(int year, unsigned month, unsigned day);

}  // namespace tumbro
