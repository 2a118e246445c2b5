#pragma once
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Services.h"

namespace tumbro {

// Beside a fade group: what is in it comes slowly.
class Nightfall final : public Component {
 public:
  static Type Describe() {
    return Described<Nightfall>("Nightfall",
                                {Field("delay", &Nightfall::delay), Field("seconds", &Nightfall::seconds)});
  }
  float delay = 0;
  float seconds = .5f;

  void BecameEnabled() override {
    auto* group = node->Get<FadeGroup>();
    group->alpha = 0;
    The<Tweens>().To(*this, group->alpha, 1, seconds).Delayed(delay);
  }
};

}  // namespace tumbro
