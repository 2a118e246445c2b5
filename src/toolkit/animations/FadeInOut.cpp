/*
 * Plays a fade up and back on the target, and each finish calls ShowAnimation for the next round
 * until count is used up. Started makes the tween; without a target it makes none, and showing
 * then does nothing.
 */
#include "toolkit/animations/FadeInOut.h"

namespace tumbro {

Type FadeInOut::Describe() {
  return Described<FadeInOut>(
      "FadeInOut",
      {Field("target", &FadeInOut::target), Field("duration", &FadeInOut::duration), Field("count", &FadeInOut::count)},
      {}, TypeOf<BaseAnimation>());
}

void FadeInOut::Started() {
  if (!target) return;
  target->SetActive(false);
  alphaHolder = AlphaHolder(*target);
  Initialize(*node);
}

void FadeInOut::ShowAnimation(float duration_, int32_t count_) {
  duration = duration_;
  count = count_;
  ShowAnimation();
}

void FadeInOut::ShowAnimation() {
  // With count 2 the rounds begin at 2 and 1, and the third call stops and leaves -1. To play
  // again, count must be set anew.
  if (count-- <= 0 || !tween || !target) return;
  target->SetActive(true);
  auto fade = [this](Vec3 v) { alphaHolder.SetAlpha(v.x); };
  tween->Initialize("FadeInOut", 0, 1, duration, fade, Pattern::linear, true, false, 1, [this] { ShowAnimation(); });
}

}  // namespace tumbro
