// Numbers as the game shows them, with the marks of the player's language. Without a pattern they are plain everywhere,
// for records and reports.
//   N0 1,235    F2 1234.57    D2 07    ##,# 1,235 (0 shows nothing)    00.0 05.2
#pragma once
#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

namespace tumbro {

struct LanguageRules;
void SpeakNumbers(const LanguageRules&);  // the texts do, with their language

std::string PlainNumber(long long);
std::string PlainNumber(unsigned long long);
std::string PlainNumber(float);
std::string PlainNumber(double);

// `plain` is a decimal number as PlainNumber writes it. Halves are rounded away from zero.
std::string FormatPlain(std::string_view plain, std::string_view pattern);

template <class T>
requires std::is_arithmetic_v<T> std::string FormatNumber(T value, std::string_view pattern = {}) {
  if constexpr (std::is_floating_point_v<T>) {
    return FormatPlain(PlainNumber(value), pattern);
  } else if constexpr (std::is_signed_v<T>) {
    return FormatPlain(PlainNumber(static_cast<long long>(value)), pattern);
  } else {
    return FormatPlain(PlainNumber(static_cast<unsigned long long>(value)), pattern);
  }
}

// As players read it, wherever it stands: 1,360.
template <class T>
requires std::is_arithmetic_v<T> std::string ShownNumber(T value) {
  return FormatNumber(value, "N0");
}

class FormatArgument {
 public:
  template <class T>
  requires std::is_arithmetic_v<T> FormatArgument(T number) : text(FormatNumber(number)), isNumber(true) {}
  FormatArgument(std::string_view text) : text(text) {}
  FormatArgument(const std::string& text) : text(text) {}
  FormatArgument(const char* text) : text(text) {}

  std::string text;
  bool isNumber = false;
};

// "{0} of {1:F2}"; without a pattern, numbers have the language's marks. "{0|one={0} gem|other={0} gems}" shows the
// form that goes with the number. "{{" and "}}" are braces. What can't be filled in stays as it stands.
std::string FormatText(std::string_view pattern, std::initializer_list<FormatArgument> arguments);

}  // namespace tumbro
