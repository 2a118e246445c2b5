#pragma once

#include <cstddef>
#include <string>

namespace tumbro {

// Names of pictures and sounds in code. The build stops when one of them does not exist.
inline std::string operator""_picture(const char* name, size_t length) { return {name, length}; }
inline std::string operator""_sound(const char* name, size_t length) { return {name, length}; }

}  // namespace tumbro
