// Texts and numbers as the screens write them.
#pragma once
#include <string>
#include <string_view>

#include "platform/base/DateTime.h"
#include "platform/paint/Image.h"

namespace tumbro {
struct Booster;
}

namespace tumbro::UtilityTumbro {

std::string ConvertSecondsToUIFriendly(double seconds);        // 1:01:01, 60:00, 00:59
std::string SecondsToRefillForUI(const Booster&);              // what is left of its wait after a use
std::string SecondsRefreshCostToUI(const Booster&);            // the whole wait
std::string ConvertTimeSpanToDayHourMinute(Ticks);             // never less than a minute
std::string ConvertTimeSpanToMinuteSeconds(Ticks);             // 1分5秒
std::string ConvertTimeSpanToMinuteSecondsWithoutText(Ticks);  // 1:05
std::string ConvertDayToString(const DateTime&);               // 12/31/2026, in every language

std::string GetFirstName(std::string displayName);
std::string GetLanguageISOCode(std::string_view inputLanguage);  // "zh-CN" for "ChineseSimplified"
std::string MyEscapeURL(std::string_view);                       // for any part of an address
float RoundBrickPos(float);                                      // to halves, a tie to the even one

// Shows a player's public picture once it is here; until then, and when it doesn't come, the image stays as it is.
void getFBPicture(std::string_view facebookId, Image&, int size);

}  // namespace tumbro::UtilityTumbro
