/*
 * Formats durations, dates, names and ids as strings, and loads player pictures. Waits counted in
 * seconds go through ConvertSecondsToUIFriendly, while spans of Ticks are mostly split by Part
 * into what a clock shows. These helpers keep no state between calls. Only getFBPicture has a
 * later effect: it sends a request and changes the caller's image when the answer comes.
 */
#include "toolkit/services/UtilityTumbro.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <cstdio>

#include "persistence/records/GameBoosters.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/time/TimeHelper.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/network/Http.h"
#include "platform/paint/Pictures.h"
#include "toolkit/services/CommonTools.h"

namespace tumbro::UtilityTumbro {
namespace {

using std::chrono::duration_cast;
using TimeHelper::AddZero;

// How many whole units of it, and what is left over by the next larger one, as clocks show it.
template <class Unit, class Larger>
int Part(Ticks span) {
  // The remainder drops the larger units first: 1 h 5 min 7 s gives 5 as minutes and 7 as seconds.
  return int(duration_cast<Unit>(span % Larger(1)).count());
}
int Minutes(Ticks span) {
  return Part<std::chrono::minutes, std::chrono::hours>(span);
}
int WholeSeconds(Ticks span) {
  return Part<std::chrono::seconds, std::chrono::minutes>(span);
}

}  // namespace

std::string ConvertSecondsToUIFriendly(double seconds) {
  std::string text;
  // Strictly more, so 3600 stays 60:00. With 3661, one hour is taken off, and the 61 seconds left
  // give 01:01. Fractions of a second are cut, not rounded.
  if (seconds > 3600) {
    int hours = int(seconds / 3600);
    text = std::to_string(hours) + ':';
    seconds -= 3600. * hours;
  }
  int minutes = int(seconds / 60);
  return text + AddZero(minutes) + ':' + AddZero(int(seconds - 60. * minutes));
}

std::string SecondsToRefillForUI(const Booster& booster) {
  return ConvertSecondsToUIFriendly(booster.SecondsToRefill());
}

std::string SecondsRefreshCostToUI(const Booster& booster) {
  return ConvertSecondsToUIFriendly(booster.refreshSeconds);
}

std::string ConvertTimeSpanToDayHourMinute(Ticks span) {
  // Also lifts zero and negative spans to one minute, so a wait that is nearly over doesn't show
  // as 0.
  span = std::max<Ticks>(span, std::chrono::minutes(1));
  if (span < std::chrono::hours(1)) return Texts::Format("txt_DateTime2", 0, Minutes(span));
  return CommonTools::ConvertSecondToDateTimeString(int(duration_cast<std::chrono::seconds>(span).count()));
}

std::string ConvertTimeSpanToMinuteSeconds(Ticks span) {
  return std::to_string(Minutes(span)) + "分" + std::to_string(WholeSeconds(span)) + "秒";
}

std::string ConvertTimeSpanToMinuteSecondsWithoutText(Ticks span) {
  return std::to_string(Minutes(span)) + ':' + AddZero(WholeSeconds(span));
}

std::string ConvertDayToString(const DateTime& date) {
  return AddZero(date.Month()) + '/' + AddZero(date.Day()) + '/' + std::to_string(date.Year());
}

std::string GetFirstName(std::string displayName) {
  auto start = displayName.find_first_not_of(' ');
  if (start == std::string::npos) return {};
  // Without a second space, find gives npos, and the huge length makes substr take the rest. In "
  // Ann Lee" the start is 1 and the next space 4, so three letters are taken.
  return displayName.substr(start, displayName.find(' ', start) - start);
}

std::string GetLanguageISOCode(std::string_view inputLanguage) {
  using Entry = std::pair<std::string_view, const char*>;
  constexpr std::array codes = {
      Entry{"German", "de"},
      Entry{"ChineseSimplified", "zh-CN"},
      Entry{"Chinese", "zh-CN"},
      Entry{"Russian", "ru"},
      Entry{"ChineseTraditional", "zh-TW"},
      Entry{"French", "fr"},
      Entry{"Japanese", "ja"},
      Entry{"Korean", "ko"},
      Entry{"Spanish", "es"},
      Entry{"Turkish", "tr"},
      Entry{"Indonesian", "id"},
      Entry{"Arabic", "ar"},
      Entry{"Portuguese", "pt"},
  };
  // The match is exact, including case; whatever isn't listed, English too, falls through to "en".
  for (auto& [language, code] : codes) {
    if (language == inputLanguage) return code;
  }
  return "en";
}

float RoundBrickPos(float input) {
  // Doubling turns halves into whole numbers: 1.3 becomes 2.6, then 3, then 1.5. With the default
  // rounding mode 1.25 becomes 2.5, then 2, then 1.
  return std::nearbyint(input * 2) / 2;
}

std::string MyEscapeURL(std::string_view text) {
  std::string escaped;
  // Unsigned matters: a negative char is not allowed in isalnum and would print more than two hex
  // digits. A letter of several UTF-8 bytes gets one code for each byte.
  for (unsigned char letter : text) {
    // Room for the percent sign, two digits and the closing zero.
    char code[4];
    std::snprintf(code, sizeof code, "%%%02X", letter);
    escaped += std::isalnum(letter) ? std::string(1, char(letter)) : code;
  }
  return escaped;
}

void getFBPicture(std::string_view facebookId, Image& image, int size) {
  const std::string& server = The<DeploymentSettings>().SocialPicturesUrl;
  // Without an id or a configured server no request goes out.
  if (facebookId.empty() || server.empty()) return;
  std::string width = std::to_string(size);
  std::string address = server + '/' + MyEscapeURL(facebookId) + "/picture?width=" + width + "&height=" + width;
  std::string name = "players/" + std::string(facebookId);
  // The name is copied because the answer outlives this call. The sprite is set only after the
  // bytes were accepted under that name, so a failed or unreadable answer leaves the old picture.
  The<Http>().Send(image, {.url = address, .mostBytes = 1 << 20}, [&image, name](const HttpAnswer& answer) {
    if (answer.error.empty() && The<Pictures>().AddBytes(name, answer.body.data(), answer.body.size()))
      image.sprite = name;
  });
}

}  // namespace tumbro::UtilityTumbro
