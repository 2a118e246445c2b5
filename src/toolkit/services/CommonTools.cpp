/*
 * Writes spans of time and lists of numbers as texts, reads such lists back, sorts screens by
 * their ratio and lets panels hold the touches. It keeps no state of its own; the holds lie with
 * the board lock.
 */
#include "toolkit/services/CommonTools.h"

#include <algorithm>
#include <charconv>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/paint/Screen.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro::CommonTools {

std::string ConvertSecondToDateTimeString(int seconds) {
  // Totals, not remainders: 90061 seconds are 1501 minutes, 25 hours and 1 day, shown as 1 day and
  // 25 % 24 = 1 hour.
  int minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
  if (days != 0) return Texts::Format("txt_DateTime", days, hours % 24);
  if (hours != 0) return Texts::Format("txt_DateTime2", hours, minutes % 60);
  return Texts::Format("txt_DateTime3", minutes, seconds % 60);
}

DateTime GetNextBaseDay(const DateTime& d) {
  Ticks fraction = d.ticks % std::chrono::seconds(1);
  return d.Midnight() + std::chrono::days(1) + fraction;
}

std::optional<std::vector<int32_t>> ConvertStringToIntArray(std::string_view text, char separator) {
  std::vector<int32_t> numbers;
  for (std::string_view rest = text;;) {
    auto part = rest.substr(0, rest.find(separator));
    const char* end = part.data() + part.size();
    auto read = std::from_chars(part.data(), end, numbers.emplace_back());
    // An empty part fails too, so "1;;2" and "1;" give nothing, as do an empty text, "1x" and a
    // number beyond 32 bits.
    if (read.ec != std::errc{} || read.ptr != end) {
      LogError("can not convert string " + std::string(text) + " in to int array");
      return {};
    }
    if (part.size() == rest.size()) return numbers;
    rest.remove_prefix(part.size() + 1);
  }
}

std::string_view TakePart(std::string_view& list, char separator) {
  std::string_view part = list.substr(0, list.find(separator));
  // After the last part there is no separator to skip, so the count is capped at what is left.
  list.remove_prefix(std::min(list.size(), part.size() + 1));
  return part;
}

std::string ConvertIntArrayToString(const std::vector<int32_t>& numbers, std::string_view separator) {
  std::string text;
  for (int32_t number : numbers) {
    if (!text.empty()) text += separator;
    text += std::to_string(number);
  }
  return text;
}

bool IsIphoneX() {
  return The<Screen>().Ratio() >= 2;
}
bool IsTablet() {
  return The<Screen>().Ratio() <= 1.5f;
}

void ActivateBlockMovement(bool on, Object& panel) {
  // The same panel must be given both times, as a hold goes by its holder.
  if (on) {
    The<BoardLock>().Release(panel, BoardLock::Touches);
  } else {
    The<BoardLock>().Hold(panel);
  }
}

}  // namespace tumbro::CommonTools
