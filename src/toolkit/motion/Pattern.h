// The curves of TWEEN. `power` is the exponent of the power and sine patterns and the period of the elastic ones.
#pragma once
#include <array>
#include <cstdint>

namespace tumbro {

enum class Pattern : int32_t {
  linear,
  powerIn,
  powerOut,
  powerInOut,
  elasticIn,
  elasticOut,
  elasticInOut,
  sineIn,
  sineOut,
  sineInOut,
  bounceIn,
  bounceOut,
  bounceInOut,
  backOut,
  backIn,
};
inline auto Names(Pattern*) {
  return std::array{"linear",     "powerIn",      "powerOut",    "powerInOut", "elasticIn",
                    "elasticOut", "elasticInOut", "sineIn",      "sineOut",    "sineInOut",
                    "bounceIn",   "bounceOut",    "bounceInOut", "backOut",    "backIn"};
}

// How much of the way is done after the share `t` of the time; also beyond 0 to 1. Always a finite number.
float Coefficient(Pattern, float t, float power);

}  // namespace tumbro
