#pragma once
#include "toolkit/animations/AlphaHolder.h"
#include "toolkit/animations/BaseAnimation.h"

namespace tumbro {

// Lets something shine up and fade again, a few times.
class FadeInOut final : public BaseAnimation {
 public:
  static Type Describe();

  Ref<Node> target;
  float duration = 1;  // of one way
  int32_t count = 1;

  void ShowAnimation() override;
  void ShowAnimation(float duration_, int32_t count_);
  void Started() override;

 private:
  AlphaHolder alphaHolder;
};

}  // namespace tumbro
