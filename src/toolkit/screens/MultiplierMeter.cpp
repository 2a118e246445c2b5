/*
 * Runs a slider's value to and fro with a tween and turns it into a factor at each step. The
 * factor is kept and reported through `changed`; stopping cancels the tween and returns the last
 * one kept.
 */
#include "toolkit/screens/MultiplierMeter.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

Type MultiplierMeter::Describe() {
  return Described<MultiplierMeter>("MultiplierMeter", {});
}

void MultiplierMeter::StartMiniGameAnimation(Ease ease) {
  constexpr float seconds = .7f;
  auto slide = [this](float value) {
    node->Get<Slider>()->value = value;
    factor_ = convertSliderToMultiplierValue(value);
    if (changed) changed(factor_);
  };
  The<Tweens>().ValueTo(*this, 0, 1, seconds, slide).Eased(ease).BackAndForth();
}

int32_t MultiplierMeter::StopMiniGameAnimation() {
  // The tween was started on this component, so cancelling by it ends the run.
  The<Tweens>().Cancel(*this);
  return factor_;
}

int32_t MultiplierMeter::convertSliderToMultiplierValue(float value) {
  struct Band {
    float upTo;
    int32_t factor;
  };
  // Upper ends, included and in rising order, because the first band that fits wins: .42 gives 4,
  // .5 gives 5. Values outside 0 to 1 give 0.
  static constexpr Band bands[] = {{.116f, 2}, {.274f, 3}, {.42f, 4}, {.58f, 5}, {.725f, 4}, {.882f, 3}, {1, 2}};
  if (value < 0) return 0;
  for (const Band& band : bands) {
    if (value <= band.upTo) return band.factor;
  }
  return 0;
}

}  // namespace tumbro
