/*
 * Maps progress to eased progress with plain functions of one float, and finds them by name. Apart
 * from sine, a family writes out one curve and the Out and InOut templates derive the others from
 * it or from a variant; bounce starts from its out form. FindEase searches a fixed table of these
 * functions, and EaseNamed falls back to Linear, so its result can be called without a null test.
 */
#include "platform/motion/Ease.h"

#include <array>
#include <cctype>
#include <cmath>
#include <numbers>
#include <string>
#include <utility>

#include "platform/base/Log.h"

namespace tumbro {
namespace ease {
namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr float overshoot = 1.70158f;

// Every family is one curve: out runs it backwards, in-out runs it once each way in half the time.
template <Ease in>
float Out(float t) {
  return 1 - in(1 - t);
}
template <Ease in>
float InOut(float t) {
  // Both halves meet at .5, since in(1) / 2 and 1 - in(1) / 2 are equal as long as in(1) is 1.
  return t < .5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

float InBackBy(float t, float s) {
  // Below zero until t passes s / (s + 1), then up to 1 at the end. With s = 1.70158 the dip is
  // deepest near t = .42, at about -.1.
  return t * t * ((s + 1) * t - s);
}
float InWiderBack(float t) {
  // InOut halves the curve and its dip with it: this one dips to about -.2, so a tenth is left.
  return InBackBy(t, overshoot * 1.525f);
}

// The wave of in-out is a little longer than that of in and out.
float InElasticWave(float t, float period) {
  // At 0 the formula could still leave a trace of up to 2^-10, so the ends are set outright.
  if (t <= 0 || t >= 1) return t <= 0 ? 0.f : 1.f;
  return -std::exp2(10 * t - 10) * std::sin((t - 1 - period / 4) * 2 * pi / period);
}
float InLongerElastic(float t) {
  return InElasticWave(t, .45f);
}

}  // namespace

float Linear(float t) {
  return t;
}

float InSine(float t) {
  return 1 - std::cos(t * pi / 2);
}
float OutSine(float t) {
  return std::sin(t * pi / 2);
}
float InOutSine(float t) {
  return (1 - std::cos(t * pi)) / 2;
}

float InQuad(float t) {
  return t * t;
}
float OutQuad(float t) {
  return Out<InQuad>(t);
}
float InOutQuad(float t) {
  return InOut<InQuad>(t);
}

float InCubic(float t) {
  return t * t * t;
}
float OutCubic(float t) {
  return Out<InCubic>(t);
}
float InOutCubic(float t) {
  return InOut<InCubic>(t);
}

float InQuart(float t) {
  return t * t * t * t;
}
float OutQuart(float t) {
  return Out<InQuart>(t);
}
float InOutQuart(float t) {
  return InOut<InQuart>(t);
}

float InQuint(float t) {
  return t * t * t * t * t;
}
float OutQuint(float t) {
  return Out<InQuint>(t);
}
float InOutQuint(float t) {
  return InOut<InQuint>(t);
}

float InExpo(float t) {
  // About .001 would be left at 0; cutting it lets OutExpo land on exactly 1.
  return t <= 0 ? 0 : std::exp2(10 * t - 10);
}
float OutExpo(float t) {
  return Out<InExpo>(t);
}
float InOutExpo(float t) {
  return InOut<InExpo>(t);
}

float InCirc(float t) {
  // A t slightly past 1 would make the root's argument negative and the result NaN.
  return 1 - std::sqrt(std::max(0.f, 1 - t * t));
}
float OutCirc(float t) {
  return Out<InCirc>(t);
}
float InOutCirc(float t) {
  return InOut<InCirc>(t);
}

float InBack(float t) {
  return InBackBy(t, overshoot);
}
float OutBack(float t) {
  return Out<InBack>(t);
}
float InOutBack(float t) {
  return InOut<InWiderBack>(t);
}

float InElastic(float t) {
  return InElasticWave(t, .3f);
}
float OutElastic(float t) {
  return Out<InElastic>(t);
}
float InOutElastic(float t) {
  return InOut<InLongerElastic>(t);
}

float OutBounce(float t) {
  constexpr float steep = 7.5625f, length = 2.75f;
  // Four parabolas of equal steepness that reach 1 where they meet: steep is length squared, so
  // the first gives 1 at 1 / length, and the second .25 + .75 at 2 / length.
  if (t < 1 / length) return steep * t * t;
  if (t < 2 / length) return steep * (t - 1.5f / length) * (t - 1.5f / length) + .75f;
  if (t < 2.5f / length) return steep * (t - 2.25f / length) * (t - 2.25f / length) + .9375f;
  return steep * (t - 2.625f / length) * (t - 2.625f / length) + .984375f;
}
float InBounce(float t) {
  return Out<OutBounce>(t);
}
float InOutBounce(float t) {
  return InOut<InBounce>(t);
}

}  // namespace ease

Ease FindEase(std::string_view name) {
  using namespace ease;
  static constexpr std::array<std::pair<std::string_view, Ease>, 31> curves{{
      {"linear", Linear},           {"inSine", InSine},
      {"outSine", OutSine},         {"inOutSine", InOutSine},
      {"inQuad", InQuad},           {"outQuad", OutQuad},
      {"inOutQuad", InOutQuad},     {"inCubic", InCubic},
      {"outCubic", OutCubic},       {"inOutCubic", InOutCubic},
      {"inQuart", InQuart},         {"outQuart", OutQuart},
      {"inOutQuart", InOutQuart},   {"inQuint", InQuint},
      {"outQuint", OutQuint},       {"inOutQuint", InOutQuint},
      {"inExpo", InExpo},           {"outExpo", OutExpo},
      {"inOutExpo", InOutExpo},     {"inCirc", InCirc},
      {"outCirc", OutCirc},         {"inOutCirc", InOutCirc},
      {"inBack", InBack},           {"outBack", OutBack},
      {"inOutBack", InOutBack},     {"inElastic", InElastic},
      {"outElastic", OutElastic},   {"inOutElastic", InOutElastic},
      {"inBounce", InBounce},       {"outBounce", OutBounce},
      {"inOutBounce", InOutBounce},
  }};
  if (name.starts_with("ease")) name.remove_prefix(4);
  // A bare "ease" ends here, before name[0] is read.
  if (name.empty()) return nullptr;
  for (auto& [known, curve] : curves) {
    // Only the first letter is lowered, so the table's names must begin in lower case and the rest
    // must match exactly: "OutBack" finds "outBack", "outback" finds nothing.
    if (std::tolower(name[0]) == known[0] && name.substr(1) == known.substr(1)) return curve;
  }
  return nullptr;
}

Ease EaseNamed(std::string_view name) {
  if (Ease found = FindEase(name)) return found;
  LogWarning("no easing is called \"" + std::string(name) + '"');
  return ease::Linear;
}

}  // namespace tumbro
