#pragma once
#include <string_view>

namespace tumbro {

// Without the blanks and line ends around it.
inline std::string_view Trimmed(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n";
  size_t first = text.find_first_not_of(blanks);
  return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

}  // namespace tumbro
