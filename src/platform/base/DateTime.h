// A date and time of day as records keep it: counted since the first day of year 1, and by which clock it is.
#pragma once
#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "platform/base/WallClock.h"

namespace tumbro {

struct Type;

using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;

inline double Seconds(Ticks span) {
  return std::chrono::duration<double>(span).count();
}

struct DateTime {
  enum class Kind : uint8_t { Unspecified, Utc, Local };

  Ticks ticks{};  // 0, the minimum, stands for "never"
  Kind kind = Kind::Unspecified;

  static constexpr Ticks maximum{3'155'378'975'999'999'999};  // the last moment of year 9999

  static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                     Kind = Kind::Unspecified);
  static DateTime Utc(Moment);
  static DateTime Utc(double secondsSince1970);  // for what others tell: `Moment` has no room for every number
  static DateTime Local(Moment);                 // by this device's time zone
  static DateTime Now();                         // the device's clock, local
  static DateTime UtcNow();

  // What the kind says decides; an unspecified one counts as local.
  Moment ToMoment() const;
  DateTime ToLocal() const { return Local(ToMoment()); }
  DateTime ToUtc() const;

  bool IsMinimum() const { return ticks == Ticks(0); }
  std::chrono::year_month_day Date() const;
  int Year() const { return int(Date().year()); }
  int Month() const { return int(unsigned(Date().month())); }
  int Day() const { return int(unsigned(Date().day())); }
  DateTime Midnight() const;  // the day's beginning
  Ticks TimeOfDay() const { return ticks - Midnight().ticks; }

  // Stays within years 1 to 9999.
  DateTime AddSeconds(double) const;
  DateTime operator+(Ticks) const;
  DateTime operator-(Ticks span) const { return *this + -span; }

  // A UTC one and another are taken as the moments that they are; two others as the calendar and the clock on the wall
  // show them.
  Ticks operator-(const DateTime& earlier) const;
  auto operator<=>(const DateTime& other) const { return *this - other <=> Ticks(0); }
  bool operator==(const DateTime& other) const { return *this - other == Ticks(0); }

  // "2026-01-31T12:00:00.5Z": Z for UTC, the distance from it for local times, nothing for unspecified ones.
  std::string ToText() const;
  static std::optional<DateTime> FromText(std::string_view);

  static Type Describe();
};

}  // namespace tumbro
