/*
 * Turns date texts of unknown origin into DateTime by trying lists of patterns, and counts days
 * and seconds. ParseToDateTime weighs the general reading against the country patterns and turns
 * to other calendars when neither fits. Beneath it, ParseExactly fills a Parts piece by piece and
 * lets a Calendar decide whether such a day exists. Failure is an empty optional inside and the
 * minimum DateTime outside.
 */
#include "persistence/time/TimeHelper.h"

#include <algorithm>
#include <array>
#include <optional>
#include <string>

#include "persistence/time/OtherCalendars.h"

namespace tumbro::TimeHelper {
namespace {

using std::chrono::duration_cast;

// One letter: without a leading zero, or with it. More: exactly so many digits. What stands in quotes stands in the
// text, and tt is AM or PM.
constexpr const char* datetimePatterns[] = {
    "d.M.yyyy 'г.' H:mm:ss",  "d/M/yyyy H:mm:ss",      "yyyy/M/d tt hh:mm:ss",  "dd.MM.yyyy H:mm:ss",
    "dd-MM-yyyy HH:mm:ss",    "dd.MM.yyyy HH:mm:ss",   "d/M/yyyy h:mm:ss tt",   "M/d/yyyy h:mm:ss tt",
    "d.M.yyyy H.mm.ss",       "dd/MM/yyyy HH:mm:ss",   "yyyy. MM. dd. H:mm:ss", "d.M.yyyy HH:mm:ss",
    "yyyy/MM/dd H:mm:ss",     "yyyy-MM-dd tt h:mm:ss", "d-M-yyyy HH:mm:ss",     "dd.MM.yyyy HH.mm.ss",
    "d.M.yyyy. H:mm:ss",      "yyyy-MM-dd HH:mm:ss",   "d.MM.yyyy HH:mm:ss",    "dd/MM/yyyy h:mm:ss tt",
    "dd/MM/yyyy HH.mm.ss",    "dd.MM.yy HH:mm:ss",     "d. MM. yyyy HH:mm:ss",  "dd.MM.yyyy H:mm.ss",
    "dd/MM/yyyy hh:mm:ss tt", "yyyy/MM/dd HH:mm:ss",   "d.M.yyyy H:mm:ss",      "dd.M.yyyy HH:mm:ss",
    "yyyy-MM-dd h:mm:ss tt",  "d/MM/yyyy h:mm:ss tt",  "d-MMM yy HH:mm:ss",     "dd.MM.yy 'ý.' HH:mm:ss",
    "dd-MM-yy HH.mm.ss",      "dd-MM-yy HH:mm:ss",     "dd-MM-yyyy tt h:mm:ss", "yyyy/M/d HH:mm:ss",
    "dd/MM/yy HH:mm:ss",      "yyyy-MM-dd tt h.mm.ss", "d/M/yyyy HH:mm:ss",     "yyyy/M/d tt h:mm:ss",
    "yyyy-M-d H:mm:ss",       "yyyy/M/d H:mm:ss",      "d/MM/yyyy H:mm:ss",     "d/M/yy h:mm:ss tt",
    "d. M. yyyy HH:mm:ss",    "dd-MM-yy h.mm.ss tt",   "d-M-yyyy h:mm:ss tt",   "dd/MM/yyyy H:mm:ss",
    "d/M/yyyy tt h:mm:ss",    "dd.MM.yyyy. HH:mm:ss",  "dd-MM-yyyy H:mm:ss",    "MM/dd/yyyy h:mm:ss tt",
    "d.M.yyyy. HH:mm:ss",     "yyyy/MM/dd h:mm:ss tt", "d.M.yyyy. HH.mm.ss",    "dd.MM.yyyy. H:mm:ss",
    "MM/dd/yyyy HH:mm:ss"};

constexpr const char* generalPatterns[] = {
    "M/d/yyyy H:mm:ss", "M/d/yyyy h:mm:ss tt", "M/d/yyyy H:mm", "M/d/yyyy h:mm tt",
    "M/d/yyyy",         "yyyy-M-d H:mm:ss",    "yyyy-M-d H:mm", "yyyy-M-d",
    "yyyy/M/d H:mm:ss", "yyyy/M/d H:mm",       "yyyy/M/d",      "yyyy-M-dTH:mm"};

// Of countries with calendars of their own
constexpr const char* otherPatterns[] = {"d/M/yyyy H:mm:ss", "d/M/yyyy h:mm:ss tt", "d/M/yyyy H:mm", "d/M/yyyy h:mm tt",
                                         "d/M/yyyy"};

constexpr std::array months{"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

const DateTime since1970 = DateTime::Of(1970, 1, 1);  // of any zone's calendar

// What a pattern doesn't mention keeps these values, so M/d/yyyy alone gives midnight.
struct Parts {
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
  bool half = false, afternoon = false;
};

char Lower(char sign) {
  return sign >= 'A' && sign <= 'Z' ? char(sign + 'a' - 'A') : sign;
}

// Capitals don't matter.
bool Take(std::string_view& text, std::string_view expected) {
  auto same = [](char a, char b) { return Lower(a) == Lower(b); };
  std::string_view start = text.substr(0, expected.size());
  // With both ends given, a text shorter than what is expected compares unequal and isn't read
  // past its end.
  if (!std::equal(start.begin(), start.end(), expected.begin(), expected.end(), same)) return false;
  text.remove_prefix(expected.size());
  return true;
}

// One letter takes one or two digits, so d reads 7 and 07. More letters need exactly that many: dd
// refuses 7. Digits are removed even on failure, but ParseExactly then gives up its own view.
bool TakeNumber(std::string_view& text, size_t letters, int& number) {
  size_t most = letters == 1 ? 2 : letters, digits = 0;
  number = 0;
  while (digits < most && digits < text.size() && text[digits] >= '0' && text[digits] <= '9') {
    number = number * 10 + (text[digits++] - '0');
  }
  text.remove_prefix(digits);
  return digits == letters || (letters == 1 && digits > 0);
}

bool TakeMonthName(std::string_view& text, int& month) {
  for (month = 1; month <= int(months.size()); ++month) {
    if (Take(text, months[size_t(month) - 1])) return true;
  }
  return false;
}

bool TakePart(std::string_view& text, char letter, size_t letters, Parts& parts) {
  switch (letter) {
    case 'y':
      if (!TakeNumber(text, letters, parts.year)) return false;
      // Two digits mean 1950 to 2049: 49 becomes 2049 and 50 becomes 1950.
      if (letters == 2) parts.year += parts.year < 50 ? 2000 : 1900;
      return true;
    case 'M':
      return letters == 3 ? TakeMonthName(text, parts.month) : TakeNumber(text, letters, parts.month);
    case 'd':
      return TakeNumber(text, letters, parts.day);
    case 'h':
      // Marks a twelve-hour clock. ToDate converts the hour later, because tt may stand before or
      // after it.
      parts.half = true;
      return TakeNumber(text, letters, parts.hour) && parts.hour <= 12;
    case 'H':
      return TakeNumber(text, letters, parts.hour);
    case 'm':
      return TakeNumber(text, letters, parts.minute);
    case 's':
      return TakeNumber(text, letters, parts.second);
    default:
      parts.afternoon = Take(text, "PM");
      return parts.afternoon || Take(text, "AM");
  }
}

using Calendar = std::optional<std::chrono::sys_days> (*)(int year, unsigned month, unsigned day);

std::optional<std::chrono::sys_days> OurDay(int year, unsigned month, unsigned day) {
  std::chrono::year_month_day date = std::chrono::year(year) / month / day;
  if (!date.ok() || year < 1) return {};
  return date;
}

std::optional<DateTime> ToDate(const Parts& parts, Calendar calendar) {
  auto day = calendar(parts.year, unsigned(parts.month), unsigned(parts.day));
  // 12 counts as 0 on the twelve-hour clock: 12 AM gives 0, 12 PM gives 12 and 1 PM gives 13.
  int hour = parts.half ? parts.hour % 12 + (parts.afternoon ? 12 : 0) : parts.hour;
  if (!day || hour > 23 || parts.minute > 59 || parts.second > 59) return {};
  std::chrono::year_month_day date = *day;
  return DateTime::Of(int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())), hour, parts.minute,
                      parts.second);
}

std::optional<DateTime> ParseExactly(std::string_view text, std::string_view pattern, Calendar calendar) {
  Parts parts;
  while (!pattern.empty()) {
    char sign = pattern[0];
    if (sign == '\'') {
      size_t end = pattern.find('\'', 1);
      if (!Take(text, pattern.substr(1, end - 1))) return {};
      pattern.remove_prefix(end + 1);
    } else if (std::string_view("yMdhHmst").find(sign) != std::string_view::npos) {
      size_t letters = std::min(pattern.find_first_not_of(sign), pattern.size());
      if (!TakePart(text, sign, letters, parts)) return {};
      pattern.remove_prefix(letters);
    } else {
      if (!Take(text, pattern.substr(0, 1))) return {};
      pattern.remove_prefix(1);
    }
  }
  // Leftover text refuses the pattern: M/d/yyyy H:mm doesn't fit 3/5/2024 10:15:30, as :30
  // remains.
  return text.empty() ? ToDate(parts, calendar) : std::nullopt;
}

// The first fitting pattern wins, so the order of a list matters. In datetimePatterns d/M stands
// before M/d: 3/5/2024 1:00:00 PM is 3 May, while 3/25/2024 1:00:00 PM finds no month 25 and goes
// on to M/d.
template <size_t count>
DateTime ParseByAny(std::string_view text, const char* const (&patterns)[count], Calendar calendar = OurDay) {
  for (const char* pattern : patterns) {
    if (auto date = ParseExactly(text, pattern, calendar)) return *date;
  }
  return {};
}

// The Arabic marks for morning and afternoon become AM and PM first, as TakePart knows no others.
// Saudi Arabia's calendar ends with its year 1500, so 13/4/2567 finds no day there and becomes 13
// April 2024 by Thailand's.
DateTime ParseByOtherCalendars(std::string text) {
  for (auto [arabic, ours] : {std::pair{"ص", "AM"}, {"م", "PM"}}) {
    size_t found = text.find(arabic);
    if (found != text.npos) text.replace(found, std::string_view(arabic).size(), ours);
  }
  DateTime date = ParseByAny(text, otherPatterns, DayOfUmmAlQura);
  return date.IsMinimum() ? ParseByAny(text, otherPatterns, DayOfThailand) : date;
}

}  // namespace

DateTime ParseGenerally(std::string_view text) {
  auto date = DateTime::FromText(text);
  return date ? *date : ParseByAny(text, generalPatterns);
}

DateTime ParseToDateTime(std::string_view text) {
  std::string colons(text);
  // A bar marks a form whose time has dots: 2024-03-05|10.15.30 becomes 2024-03-05 10:15:30.
  // Without a bar the dots stay, since many patterns expect them.
  if (text.find('|') != text.npos) {
    std::replace(colons.begin(), colons.end(), '.', ':');
    std::replace(colons.begin(), colons.end(), '|', ' ');
  }
  // Both readings are needed: 5/3/2024 10:00:00 is 3 May by generalPatterns but 5 March by
  // datetimePatterns. A minimum means unread and is sorted out before std::min, which would
  // otherwise choose it.
  DateTime general = ParseGenerally(colons), exact = ParseByAny(colons, datetimePatterns);
  if (general.IsMinimum() && exact.IsMinimum()) return ParseByOtherCalendars(colons);
  if (general.IsMinimum()) return exact;
  return exact.IsMinimum() ? general : std::min(general, exact);
}

std::string AddZero(int32_t number) {
  return (number >= 0 && number < 10 ? "0" : "") + std::to_string(number);
}

// Hours aren't wrapped into days: 90061 seconds give 25 : 01 : 01.
std::string FormatTime(int64_t seconds) {
  return AddZero(int32_t(seconds / 3600)) + " : " + AddZero(int32_t(seconds / 60 % 60)) + " : " +
         AddZero(int32_t(seconds % 60));
}

// Midnights are compared, so 23:50 to 00:10 the next day is one day. -1 and -2 become 0, but -3 is
// returned as it is, so callers must expect negative results.
int64_t DaysSince(const DateTime& last, const DateTime& now) {
  int64_t days = std::chrono::floor<std::chrono::days>(now.Midnight().ticks - last.Midnight().ticks).count();
  return days == -1 || days == -2 ? 0 : days;
}

Ticks timeDistance() {
  return DateTime::Now() - since1970;
}
// duration_cast drops the unfinished day, so the number changes at local midnight.
int32_t GetTime_Day() {
  return int32_t(duration_cast<std::chrono::days>(timeDistance()).count());
}
int32_t GetTime_Hour() {
  return int32_t(duration_cast<std::chrono::hours>(timeDistance()).count());
}
int64_t GetTime_Sec() {
  return duration_cast<std::chrono::seconds>(timeDistance()).count();
}
// Both ends are UTC, so unlike in GetTime_Sec the zone doesn't enter the difference.
int64_t Get1970ToNowSeconds() {
  return duration_cast<std::chrono::seconds>(DateTime::UtcNow() - DateTime::Utc(Moment())).count();
}
int64_t Get1970ToNowMilliseconds() {
  return duration_cast<std::chrono::milliseconds>(DateTime::UtcNow() - DateTime::Utc(Moment())).count();
}

}  // namespace tumbro::TimeHelper
