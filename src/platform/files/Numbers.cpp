/*
 * Turns numbers into text in the player's language and puts them into the places of a pattern. A
 * number first becomes plain digits, and rounding, padding and grouping then work on those digits,
 * not on the binary value. FormatText hands a place to ChooseForm and, if that refuses, to Fill;
 * ChooseForm calls FormatText again for the form it chose. Marks and plural forms come from
 * `spoken`, which the whole program shares, so SpeakNumbers has to run before texts are formatted
 * in a new language.
 */
#include "platform/files/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "platform/files/Languages.h"

namespace tumbro {
namespace {

const LanguageRules* spoken = &RulesOf("English");

struct Layout {
  std::string_view before, after;  // written as they stand around the number
  size_t wholeDigits = 0;          // at least
  size_t fewestDecimals = 0;
  size_t mostDecimals = 0;
  bool grouped = false;
};

// Reads a letter with an optional count: "N" gives two decimals, "N0" none, "D3" at least three
// whole digits. Needs a pattern that isn't empty. False leaves `layout` untouched, so that
// ReadCustom can take the same pattern.
bool ReadStandard(std::string_view pattern, Layout& layout) {
  size_t digits = 0;
  const char* end = pattern.data() + pattern.size();
  bool counted = pattern.size() > 1;
  if (counted) {
    auto result = std::from_chars(pattern.data() + 1, end, digits);
    if (result.ec != std::errc{} || result.ptr != end || digits > 99) return false;
  }
  // Clearing this bit makes a small ASCII letter a capital: "f2" works like "F2".
  char letter = char(pattern[0] & ~0x20);
  if (letter != 'N' && letter != 'F' && letter != 'D') return false;
  layout.wholeDigits = letter == 'D' ? std::max<size_t>(digits, 1) : 1;
  layout.fewestDecimals = layout.mostDecimals = letter == 'D' ? 0 : counted ? digits : 2;
  layout.grouped = letter == 'N';
  return true;
}

// Splits a pattern into the text before, the digits and the text after. "00.0" asks for two whole
// digits and exactly one decimal. A pattern with neither 0 nor # is all `before`, and the number
// follows it without decimals.
Layout ReadCustom(std::string_view pattern) {
  Layout layout;
  size_t first = std::min(pattern.find_first_of("0#"), pattern.size());
  size_t end = std::min(pattern.find_first_not_of("0#,.", first), pattern.size());
  layout.before = pattern.substr(0, first);
  layout.after = pattern.substr(end);
  std::string_view digits = pattern.substr(first, end - first);
  size_t point = std::min(digits.find('.'), digits.size());
  std::string_view whole = digits.substr(0, point);
  std::string_view decimals = digits.substr(std::min(point + 1, digits.size()));
  layout.grouped = whole.find(',') != whole.npos;
  if (size_t zero = whole.find('0'); zero != whole.npos) {
    // Counts from the first 0 to the point, without the commas: "0,000" is 5 - 0 - 1 = 4 digits,
    // "#,0" is 3 - 2 - 0 = 1.
    layout.wholeDigits = whole.size() - zero - std::count(whole.begin() + zero, whole.end(), ',');
  }
  layout.fewestDecimals = decimals.rfind('0') + 1;  // none: npos + 1 is 0
  layout.mostDecimals = decimals.size();
  return layout;
}

// Cuts `decimals` down to `most` digits; a carry goes on into `whole`.
void Round(std::string& whole, std::string& decimals, size_t most) {
  if (decimals.size() <= most) return;
  // The first digit cut off decides alone. As the digits are decimal, 1.005 cut to two becomes
  // 1.01, though the nearest double lies a little below it.
  bool up = decimals[most] >= '5';
  decimals.resize(most);
  // The decimals come first, so that their carry reaches the whole digits: 9.996 cut to two turns
  // "99" into "00", then "9" into "0", and the line after the loops puts a 1 in front.
  for (std::string* part : {&decimals, &whole}) {
    for (size_t i = part->size(); up && i-- > 0;) {
      up = (*part)[i] == '9';
      (*part)[i] = up ? '0' : char((*part)[i] + 1);
    }
  }
  if (up) whole.insert(0, 1, '1');
}

// Gives the fewest digits that read back as the same T, without an exponent. T has to stay float
// for floats: 0.1f is "0.1", but widened to double it would be "0.10000000149011612".
template <class T>
std::string PlainFloat(T value) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "∞" : "-∞";
  char text[400];  // the largest double has 309 digits
  return {text, std::to_chars(text, text + sizeof text, value, std::chars_format::fixed).ptr};
}

using Count = unsigned long long;
using Arguments = std::initializer_list<FormatArgument>;

// "{index,width:pattern}" without its braces. False: not one of ours.
bool Fill(std::string_view place, Arguments arguments, std::string& out) {
  constexpr std::string_view asSpoken = "#,0.######";
  size_t colon = std::min(place.find(':'), place.size());
  // An empty pattern, as in "{0:}", counts as none.
  std::string_view pattern = colon + 1 < place.size() ? place.substr(colon + 1) : asSpoken;
  size_t index = 0;
  int width = 0;
  const char* end = place.data() + colon;
  auto read = std::from_chars(place.data(), end, index);
  if (read.ec != std::errc{} || index >= arguments.size()) return false;
  if (read.ptr != end && *read.ptr == ',') read = std::from_chars(read.ptr + 1, end, width);
  // Nothing may be left over before the colon. `out` is still untouched here, so the caller can
  // copy the place as it stands.
  if (read.ec != std::errc{} || read.ptr != end || std::abs(width) > 999) return false;

  const FormatArgument& argument = arguments.begin()[index];
  std::string text = argument.isNumber ? FormatPlain(argument.text, pattern) : argument.text;
  // Subtracting the smaller of the two keeps the unsigned result from wrapping: a text longer than
  // its width gets no blanks and isn't cut.
  size_t blanks = std::abs(width) - std::min<size_t>(std::abs(width), text.size());
  // A positive width puts the blanks in front, a negative one behind: 7 in "{0,3}" is "  7", in
  // "{0,-3}" it is "7  ".
  text.insert(width > 0 ? 0 : text.size(), blanks, ' ');
  out += text;
  return true;
}

// The end of the part that begins here: the first `stop` outside of inner braces.
size_t PartEnd(std::string_view text, size_t from, char stop) {
  int open = 0;
  for (size_t i = from; i < text.size(); ++i) {
    // Looks for `stop` before counting braces; otherwise the closing brace of the part itself
    // would count as an inner one.
    if (open == 0 && text[i] == stop) return i;
    open += text[i] == '{';
    open -= text[i] == '}';
  }
  return text.npos;
}

// "0|one={0} gem|other={0} gems": the form for the number at that place, or the last one.
bool ChooseForm(std::string_view place, Arguments arguments, std::string& out) {
  size_t index = 0, bar = place.find('|');
  if (bar == place.npos) return false;
  auto read = std::from_chars(place.data(), place.data() + bar, index);
  // The index must reach right up to the bar. So "{0:#|#}" is refused here and goes to Fill, with
  // the bar in its pattern.
  if (read.ec != std::errc{} || read.ptr != place.data() + bar || index >= arguments.size()) return false;
  const std::string& number = arguments.begin()[index].text;
  Count count = 0;
  const char* end = number.data() + number.size();
  // The minus is skipped, so -1 takes the form of 1. What isn't wholly digits, such as "1.5", or
  // is too large for Count, takes Other.
  auto whole = std::from_chars(number.data() + number.starts_with('-'), end, count);
  Plural plural = whole.ec == std::errc{} && whole.ptr == end ? spoken->plural(count) : Plural::Other;

  std::string_view chosen;
  // `<=` lets an empty form after a last bar still count as a form.
  for (size_t from = bar + 1; from <= place.size();) {
    size_t to = std::min(PartEnd(place, from, '|'), place.size());
    std::string_view form = place.substr(from, to - from);
    size_t equals = std::min(form.find('='), form.size());
    // Set before the names are compared, so that the last form remains when none fits.
    chosen = form.substr(std::min(equals + 1, form.size()));
    if (form.substr(0, equals) == pluralNames[size_t(plural)]) break;
    from = to + 1;
  }
  // The form has places of its own: "{0} gem" becomes "1 gem" here.
  out += FormatText(chosen, arguments);
  return true;
}

}  // namespace

// Keeps the address, not a copy: the rules must live for as long as they are spoken.
void SpeakNumbers(const LanguageRules& language) {
  spoken = &language;
}

std::string PlainNumber(long long value) {
  return std::to_string(value);
}
std::string PlainNumber(unsigned long long value) {
  return std::to_string(value);
}
std::string PlainNumber(float value) {
  return PlainFloat(value);
}
std::string PlainNumber(double value) {
  return PlainFloat(value);
}

// "-1234.567" with "N0" is split into "1234" and "567", rounded to "1235", grouped to "1,235" with
// English marks, and gets its minus back.
std::string FormatPlain(std::string_view plain, std::string_view pattern) {
  bool negative = plain.starts_with('-');
  std::string_view digits = plain.substr(negative);
  // NaN and infinity don't begin with a digit and come back unchanged. The cast is needed because
  // isdigit mustn't get a negative char.
  if (pattern.empty() || digits.empty() || !std::isdigit(uint8_t(digits[0]))) return std::string(plain);

  Layout layout;
  if (!ReadStandard(pattern, layout)) layout = ReadCustom(pattern);
  size_t point = std::min(digits.find('.'), digits.size());
  std::string whole(digits.substr(0, point));
  std::string decimals(digits.substr(std::min(point + 1, digits.size())));
  Round(whole, decimals, layout.mostDecimals);

  // A whole part of zeros becomes empty, as erasing up to npos takes everything. The least digits
  // then decide whether a 0 shows.
  whole.erase(0, whole.find_first_not_of('0'));
  decimals.resize(decimals.find_last_not_of('0') + 1);
  // Must come after rounding and before padding: -0.4 with "N0" has no digits left here and shows
  // "0", not "-0".
  negative = negative && !(whole.empty() && decimals.empty());
  if (whole.size() < layout.wholeDigits) whole.insert(0, layout.wholeDigits - whole.size(), '0');
  if (decimals.size() < layout.fewestDecimals) decimals.resize(layout.fewestDecimals, '0');
  if (layout.grouped && whole.size() >= size_t(spoken->leastGrouped)) {
    // Goes from the right, so that a mark doesn't move the places still to come: with eight digits
    // marks go in at 5, then at 2.
    for (size_t i = whole.size(); i > 3;) whole.insert(i -= 3, spoken->thousandsMark);
  }

  std::string text = negative ? "-" : "";
  text += layout.before;
  text += whole;
  if (!decimals.empty()) text.append(spoken->decimalMark) += decimals;
  text += layout.after;
  return text;
}

std::string FormatText(std::string_view pattern, Arguments arguments) {
  std::string out;
  for (size_t i = 0; i < pattern.size(); ++i) {
    char letter = pattern[i];
    // Doubled braces come first, so "{{0}}" shows "{0}" and fills nothing.
    if ((letter == '{' || letter == '}') && pattern.substr(i + 1).starts_with(letter)) {
      out += letter;
      ++i;
      continue;
    }
    size_t close = letter == '{' ? PartEnd(pattern, i + 1, '}') : pattern.npos;
    std::string_view place = close == pattern.npos ? "" : pattern.substr(i + 1, close - i - 1);
    if (close != pattern.npos && (ChooseForm(place, arguments, out) || Fill(place, arguments, out))) {
      i = close;
    } else {
      // Only the brace is copied; the loop goes on right behind it, and the rest of an unfilled
      // place follows letter by letter.
      out += letter;
    }
  }
  return out;
}

}  // namespace tumbro
