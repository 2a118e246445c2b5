// What the game says at its end, by how the score compares with the best one.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace tumbro {

struct TitleFamily {
  std::string_view key;  // followed by a number
  int variants;
};
TitleFamily TitleFamilyOf(int32_t score, int32_t highScore);

// Up to the first "!" or, in Chinese and Japanese, "！" or "。"; empty without one.
std::string TitleOf(std::string_view message);
// The message with its title first and larger than the rest.
std::string WithLargeTitle(std::string_view title, std::string message);

}  // namespace tumbro
