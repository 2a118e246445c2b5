/*
 * Turns a share of time into a share of the way. Coefficient picks the curve through Shape and
 * replaces any result that isn't finite. The helpers above Shape compute the curves that need more
 * than one line, and the bounce patterns are all built from the same Bounce by mirroring and
 * halving.
 */
#include "toolkit/motion/Pattern.h"

#include <cmath>
#include <numbers>

#include "platform/base/Log.h"

namespace tumbro {
namespace {

constexpr float pi = std::numbers::pi_v<float>;

// Two mirrored halves that meet at .5: with power 2, a t of .25 gives .125 and .75 gives .875.
float PowerInOut(float t, float power) {
  return t < .5f ? .5f * std::pow(2 * t, power) : 1 - .5f * std::pow(2 - 2 * t, power);
}

float ElasticIn(float t, float period) {
  return std::exp2(10 * (t - 1)) * std::sin((t - 1 - .25f * period) * 2 * -pi / period);
}

float ElasticOut(float t, float period) {
  return std::exp2(-10 * t) * std::sin((t - .25f * period) * 2 * pi / period) + 1;
}

float ElasticInOut(float t, float period) {
  // u runs from -1 to 1. At u = 0 the wave is -1, so both branches give .5 and the halves join
  // without a jump.
  float u = 2 * t - 1;
  float wave = std::sin((u - .25f * period) * 2 * pi / period);
  return u < 0 ? -.5f * std::exp2(10 * u) * wave : std::exp2(-10 * u) * wave * .5f + 1;
}

// Four pieces of the same parabola, which meet at 1. The lowest points of the later three are 1 -
// 1/4, 1 - 1/16 and 1 - 1/64, so each bounce is a quarter as deep as the one before.
float Bounce(float t) {
  constexpr float steep = 7.5625f;
  auto arc = [&](float middle, float floor) { return (t - middle) * ((t - middle) * steep) + floor; };
  if (t < 1 / 2.75) return t * steep * t;
  if (t < 2 / 2.75) return arc(.54545456f, .75f);
  if (t < 2.5 / 2.75) return arc(.8181818f, .9375f);
  return arc(.95454544f, .984375f);
}

float Shape(Pattern pattern, float t, float power) {
  // The elastic formulas miss one end by up to 2^-10, about .001. Returning t itself there makes
  // the motion start and stop exactly on its values.
  bool atAnEnd = t == 0 || t == 1;
  switch (pattern) {
    case Pattern::linear:
      return t;
    case Pattern::powerIn:
      return std::pow(t, power);
    case Pattern::powerOut:
      // The root, not a mirrored powerIn: with power 2, a t of .25 gives .5.
      return std::pow(t, 1 / power);
    case Pattern::powerInOut:
      return PowerInOut(t, power);
    case Pattern::elasticIn:
      return atAnEnd ? t : ElasticIn(t, power);
    case Pattern::elasticOut:
      return atAnEnd ? t : ElasticOut(t, power);
    case Pattern::elasticInOut:
      return atAnEnd ? t : ElasticInOut(t, power);
    case Pattern::sineIn:
      return std::pow(1 - std::cos(t * pi * .5f), power);
    case Pattern::sineOut:
      return std::pow(std::sin(t * pi * .5f), power);
    case Pattern::sineInOut:
      return std::pow((std::cos(t * pi) - 1) * -.5f, power);
    case Pattern::bounceIn:
      return 1 - Bounce(1 - t);
    case Pattern::bounceOut:
      return Bounce(t);
    case Pattern::bounceInOut:
      return t < .5f ? (1 - Bounce(1 - 2 * t)) * .5f : Bounce(2 * t - 1) * .5f + .5f;
    case Pattern::backOut:
      // Overshoots 1 before it settles there. backIn does the reverse and first dips below 0: at t
      // = .5 it gives about -.088.
      return (t - 1) * (t - 1) * ((t - 1) * 2.70158f + 1.70158f) + 1;
    case Pattern::backIn:
      return t * t * (t * 2.70158f - 1.70158f);
  }
  LogError("the pattern is not defined in tween  ");
  return 0;
}

}  // namespace

float Coefficient(Pattern pattern, float t, float power) {
  float share = Shape(pattern, t, power);
  // For example, powerInOut with power 1.5 at t = 1.2 raises -.4 to 1.5, which is not a number,
  // and so yields 1. A period of 0 in the elastic patterns ends here too.
  return std::isfinite(share) ? share : 1;  // a broken power past the end has no value
}

}  // namespace tumbro
