// How a change spreads over its time: 0 to 1 in, 0 to 1 out, with overshoot where the curve has one.
#pragma once
#include <string_view>

namespace tumbro {

using Ease = float (*)(float);

namespace ease {

float Linear(float);
float InSine(float);
float OutSine(float);
float InOutSine(float);
float InQuad(float);
float OutQuad(float);
float InOutQuad(float);
float InCubic(float);
float OutCubic(float);
float InOutCubic(float);
float InQuart(float);
float OutQuart(float);
float InOutQuart(float);
float InQuint(float);
float OutQuint(float);
float InOutQuint(float);
float InExpo(float);
float OutExpo(float);
float InOutExpo(float);
float InCirc(float);
float OutCirc(float);
float InOutCirc(float);
float InBack(float);
float OutBack(float);
float InOutBack(float);
float InElastic(float);
float OutElastic(float);
float InOutElastic(float);
float InBounce(float);
float OutBounce(float);
float InOutBounce(float);

}  // namespace ease

// "outBack", "OutBack" and "easeOutBack" are the same. Null for a name that no curve has.
Ease FindEase(std::string_view name);
// The same, but an unknown name is logged and moves evenly.
Ease EaseNamed(std::string_view name);

}  // namespace tumbro
