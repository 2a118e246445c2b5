/*
 * Turns a date into the record's text and back, with strict checks on the way in. The writer takes
 * the fields as they stand, without converting them to UTC, and drops fractions of a second.
 */
#include "village/records/DateText.h"

#include <cstdio>

namespace tumbro {

std::string ToDateText(const DateTime& date) {
  int second = int(std::chrono::duration_cast<std::chrono::seconds>(date.TimeOfDay()).count());
  char text[64];
  // The last second of a day, 86399, gives 23, 59 and 59.
  std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d", date.Month(), date.Day(), date.Year(),
                second / 3600, second / 60 % 60, second % 60);
  return text;
}

std::optional<DateTime> FromDateText(std::string_view text) {
  int month, day, year, hour, minute, second, end = 0;
  std::string whole(text);
  // The blank before %n takes trailing white space, and %n stores how far the reading got without
  // adding to the count.
  int count =
      std::sscanf(whole.c_str(), "%2d/%2d/%4d %2d:%2d:%2d %n", &month, &day, &year, &hour, &minute, &second, &end);
  // With fewer than six numbers some fields are unset, so they mustn't be used. The length check
  // turns down text with anything left over.
  if (count != 6 || size_t(end) != whole.size()) return {};
  std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(unsigned(month)),
                                   std::chrono::day(unsigned(day))};
  // Two characters also fit "-1", hence the lower bounds. A date such as 02/30 fails in ok().
  bool valid =
      date.ok() && year > 0 && hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  if (!valid) return {};
  return DateTime::Of(year, month, day, hour, minute, second, DateTime::Kind::Utc);
}

}  // namespace tumbro
