#pragma once
#include <algorithm>

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/scene/World.h"

namespace tumbro {

// Beside a fade group: what is in it comes slowly. Where another night still stands, it goes on.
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
    for (Nightfall* other : node->world.FindComponents<Nightfall>()) {
      if (other->fallen_) group->alpha = std::max(group->alpha, other->node->Get<FadeGroup>()->alpha);
    }
    fallen_ = true;
    The<Tweens>().To(*this, group->alpha, 1, seconds).Delayed(delay);
  }
  void BecameDisabled() override { fallen_ = false; }

 private:
  bool fallen_ = false;
};

}  // namespace tumbro
