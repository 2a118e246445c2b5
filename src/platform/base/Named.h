#pragma once

#include <cstddef>
#include <string>

namespace tumbro {

// Names of pictures, sounds and templates in code. The build stops when one of them does not exist.
inline std::string operator""_picture(const char* name, size_t length) {
  return {name, length};
}
inline std::string operator""_sound(const char* name, size_t length) {
  return {name, length};
}
constexpr const char* operator""_template(const char* name, size_t) {
  return name;
}

}  // namespace tumbro
