#pragma once
#include <cstdint>
#include <functional>

#include "platform/base/Describe.h"
#include "platform/motion/Ease.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Beside a slider: its pointer runs to and fro over a row of factors, until the player stops it.
class MultiplierMeter final : public Component {
 public:
  static Type Describe();

  std::function<void(int32_t factor)> changed;

  void StartMiniGameAnimation(Ease = ease::InOutSine);
  int32_t StopMiniGameAnimation();  // gives the factor under the pointer

  static int32_t convertSliderToMultiplierValue(float);

 private:
  int32_t factor_ = 1;
};

}  // namespace tumbro
