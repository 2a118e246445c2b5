/*
 * Rolls a label's number towards a target by tween.
 */
#include "hud/display/Counting.h"

#include <cmath>
#include <string>

#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"

namespace tumbro {

Tween& Count(Label& label, int32_t& shown, int32_t target, float seconds) {
  The<Tweens>().Cancel(label);
  if (shown < 0) {
    shown = target;
    label.SetText(ShownNumber(shown));
  }
  // Keeps references to the label and to `shown`, so both must outlive the roll. Halfway from 10
  // to 20 `shown` is 15, and a new call starts there.
  return The<Tweens>().Run(label, seconds, [&label, &shown, target, from = 0](float progress, bool first) mutable {
    if (first) from = shown;
    shown = progress == 1 ? target : from + int32_t(std::lround(double(target - from) * progress));
    label.SetText(ShownNumber(shown));
  });
}

}  // namespace tumbro
