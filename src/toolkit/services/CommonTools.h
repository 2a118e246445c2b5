// Small things that many screens need: spans of time as texts, the screen's shape, lists as texts.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/DateTime.h"
#include "platform/base/Ref.h"

namespace tumbro::CommonTools {

// The two largest units: days and hours, hours and minutes, or minutes and seconds.
std::string ConvertSecondToDateTimeString(int seconds);
DateTime GetNextBaseDay(const DateTime&);  // the following midnight; a fraction of a second stays

// Nothing, and a line in the log, when a part is no number.
std::optional<std::vector<int32_t>> ConvertStringToIntArray(std::string_view, char separator);
// Takes the first part off a list: "a;b;c" gives "a" and leaves "b;c".
std::string_view TakePart(std::string_view& list, char separator);
std::string ConvertIntArrayToString(const std::vector<int32_t>&, std::string_view separator);

bool IsIphoneX();  // at least twice as high as wide
bool IsTablet();

// Panels that are no dialogs switch dragging off while they show, and on when they close. Each answers for itself.
void ActivateBlockMovement(bool, Object& panel);

}  // namespace tumbro::CommonTools
