/*
 * Keeps a date as ticks since the first day of the year 1, together with its kind: UTC, local or
 * unspecified. Sums are clamped between 0 and the maximum rather than wrapping round. Conversions
 * ask the system for the zone's offset at that very time, so summer time counts. FromText reads
 * through Reader what ToText writes, and Describe offers the pair to the described types through
 * Print and Parse.
 */
#include "platform/base/DateTime.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <ctime>

#include "platform/base/Describe.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

using namespace std::chrono;

// The library counts its days from 1970, which is 719162 days after this one.
constexpr sys_days firstDay = year(1) / 1 / 1;

Ticks Since(sys_days day) {
  return duration_cast<Ticks>(day - firstDay);
}

Ticks Clamped(Ticks ticks) {
  return std::clamp(ticks, Ticks(0), DateTime::maximum);
}

// Ticks since 1970.
Ticks FromEpoch(Ticks ticks) {
  return ticks - Since(sys_days{});
}

// Takes a time in UTC. A time the system can't convert gets no offset.
seconds ZoneOffset(time_t at) {
  tm local{};
  return localtime_r(&at, &local) ? seconds(local.tm_gmtoff) : seconds(0);
}

// For a time of the local calendar. In the hour that a change of the clocks repeats, the later one counts.
seconds ZoneOffsetOfLocal(Ticks local) {
  // Guesses the offset as if the local time were UTC, then asks again at the corrected time. Where
  // clocks go from +1 to +2 at 01:00 UTC, local 01:30 first gets +2, which leads to 23:30 UTC, and
  // there the right answer is +1.
  time_t asIfUtc = floor<seconds>(FromEpoch(local)).count();
  return ZoneOffset(asIfUtc - ZoneOffset(asIfUtc).count());
}

std::string Print(const Type&, const void* value) {
  return static_cast<const DateTime*>(value)->ToText();
}

bool Parse(const Type&, void* value, std::string_view text) {
  std::optional<DateTime> read = DateTime::FromText(text);
  if (read) *static_cast<DateTime*>(value) = *read;
  return read.has_value();
}

// Takes numbers and signs from the front of a text. One mistake spoils the whole.
struct Reader {
  // Reading goes on after a mistake with zeros for missing digits, so callers need to look at
  // sound only before they use the result.
  std::string_view text;
  bool sound = true;

  bool Next(char sign) const { return text.starts_with(sign); }
  bool Take(char sign) {
    if (!Next(sign)) return false;
    text.remove_prefix(1);
    return true;
  }
  void Expect(char sign) { sound &= Take(sign); }
  // Wants exactly that many digits: for two, "7:" is a mistake, and so is "24" where 23 is the
  // most.
  int Digits(size_t count, int most) {
    int number = 0;
    for (size_t i = 0; i < count; i++) {
      bool digit = i < text.size() && text[i] >= '0' && text[i] <= '9';
      sound &= digit;
      number = number * 10 + (digit ? text[i] - '0' : 0);
    }
    text.remove_prefix(std::min(count, text.size()));
    sound &= number <= most;
    return number;
  }
};

Ticks ReadTimeOfDay(Reader& reader) {
  Ticks time = hours(reader.Digits(2, 23));
  reader.Expect(':');
  time += minutes(reader.Digits(2, 59));
  reader.Expect(':');
  time += seconds(reader.Digits(2, 59));
  if (!reader.Take('.')) return time;
  // Each digit weighs a tenth of the one before: ".25" adds two tenths and five hundredths of a
  // second. At least one digit has to follow the point; those finer than a tick are read but add
  // nothing.
  int64_t unit = Ticks::period::den;
  do {
    time += Ticks(reader.Digits(1, 9) * (unit /= 10));
  } while (!reader.text.empty() && reader.text[0] >= '0' && reader.text[0] <= '9');
  return time;
}

}  // namespace

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, Kind kind) {
  // A day past the end of its month runs on into the next: 30 February 2026 becomes 2 March.
  // FromText refuses such a date instead.
  sys_days date = std::chrono::year(year) / month / day;
  return {Clamped(Since(date) + hours(hour) + minutes(minute) + seconds(second)), kind};
}

DateTime DateTime::Utc(Moment moment) {
  return {Clamped(duration_cast<Ticks>(moment.time_since_epoch()) + Since(sys_days{})), Kind::Utc};
}

DateTime DateTime::Utc(double secondsSince1970) {
  return Utc(Moment()).AddSeconds(secondsSince1970);
}

DateTime DateTime::Local(Moment moment) {
  return {Clamped(Utc(moment).ticks + ZoneOffset(system_clock::to_time_t(moment))), Kind::Local};
}

DateTime DateTime::Now() {
  return Local(The<WallClock>().Now());
}

DateTime DateTime::UtcNow() {
  return Utc(The<WallClock>().Now());
}

Moment DateTime::ToMoment() const {
  Ticks utc = ToUtc().ticks;
  // The clock's own type ends in the years 1677 and 2262.
  Ticks most = duration_cast<Ticks>(Moment::duration::max()) - Ticks(1);
  // Clamped while still in ticks, because the cast to the clock's finer unit would overflow for a
  // date like the year 1.
  return Moment(duration_cast<Moment::duration>(std::clamp(FromEpoch(utc), -most, most)));
}

DateTime DateTime::ToUtc() const {
  // The minimum comes back as it is, kind included; west of Greenwich the offset would move it off
  // the minimum. An unspecified time is taken for a local one.
  if (kind == Kind::Utc || IsMinimum()) return *this;
  return {Clamped(ticks - ZoneOffsetOfLocal(ticks)), Kind::Utc};
}

Ticks DateTime::operator-(const DateTime& earlier) const {
  // Local and unspecified times count as alike and are subtracted by the calendar: noon to noon is
  // 24 hours even when the clocks changed in between.
  bool alike = (kind == Kind::Utc) == (earlier.kind == Kind::Utc);
  return alike ? ticks - earlier.ticks : ToUtc().ticks - earlier.ToUtc().ticks;
}

year_month_day DateTime::Date() const {
  return firstDay + floor<days>(ticks);
}

DateTime DateTime::Midnight() const {
  return {floor<days>(ticks), kind};
}

DateTime DateTime::operator+(Ticks span) const {
  // The span is limited first, so that the sum can't overflow before Clamped sees it.
  Ticks most = maximum;
  return {Clamped(ticks + std::clamp(span, -most, most)), kind};
}

DateTime DateTime::AddSeconds(double seconds) const {
  double most = Seconds(maximum);
  // Clamping lets NaN through, and rounding that to a whole number has no defined result.
  double span = std::isnan(seconds) ? 0 : std::clamp(seconds, -most, most);
  return *this + Ticks(std::llround(span * Ticks::period::den));
}

std::string DateTime::ToText() const {
  year_month_day date = Date();
  hh_mm_ss time(floor<seconds>(TimeOfDay()));
  char text[64];
  std::snprintf(text, sizeof text, "%04d-%02u-%02uT%02d:%02d:%02d", int(date.year()), unsigned(date.month()),
                unsigned(date.day()), int(time.hours().count()), int(time.minutes().count()),
                int(time.seconds().count()));
  std::string result = text;
  if (int64_t fraction = ticks.count() % Ticks::period::den) {
    std::snprintf(text, sizeof text, ".%07d", int(fraction));
    result += text;
    // Half a second is printed as ".5000000" and cut to ".5". The fraction isn't 0 here, so the
    // cut stops before the point.
    result.erase(result.find_last_not_of('0') + 1);
  }
  if (kind == Kind::Utc) return result + 'Z';
  if (kind == Kind::Unspecified) return result;
  // The sign comes from the whole offset, as half an hour west has 0 hours: -210 minutes give
  // "-03:30", -30 give "-00:30".
  int64_t offset = duration_cast<minutes>(ZoneOffsetOfLocal(ticks)).count();
  std::snprintf(text, sizeof text, "%c%02d:%02d", offset < 0 ? '-' : '+', int(std::abs(offset) / 60),
                int(std::abs(offset) % 60));
  return result + text;
}

std::optional<DateTime> DateTime::FromText(std::string_view text) {
  Reader reader{text};
  std::chrono::year year(reader.Digits(4, 9999));
  reader.Expect('-');
  unsigned month = reader.Digits(2, 12);
  reader.Expect('-');
  year_month_day date = year / month / reader.Digits(2, 31);
  // The day was only checked against 31, so 30 February is caught here, before it is turned into
  // ticks.
  if (!reader.sound || !date.ok() || date < firstDay) return {};
  DateTime result{Since(date)};
  if (reader.Take('T') || reader.Take(' ')) result.ticks += ReadTimeOfDay(reader);

  if (reader.Take('Z')) {
    result.kind = Kind::Utc;
  } else if (reader.Next('+') || reader.Next('-')) {
    int direction = reader.Take('+') ? 1 : -1;
    reader.Take('-');
    Ticks offset = hours(reader.Digits(2, 23));
    reader.Take(':');
    offset += minutes(reader.Digits(2, 59));
    // The offset is taken off to get UTC: 12:00:00+02:00 is 10:00:00Z. The result is then local to
    // this device, and the written offset isn't kept.
    result = DateTime{(result - offset * direction).ticks, Kind::Utc}.ToLocal();
  }
  // Anything left over spoils the text. A date alone is fine and means midnight; without a zone
  // the kind isn't set here.
  if (!reader.sound || !reader.text.empty()) return {};
  return result;
}

Type DateTime::Describe() {
  return WrittenType("dateTime", "a date like 2026-01-31T12:00:00Z", Print, Parse);
}

}  // namespace tumbro
