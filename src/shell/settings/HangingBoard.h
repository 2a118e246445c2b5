#pragma once
#include "platform/motion/Tweens.h"
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"
#include "platform/scene/Services.h"

namespace tumbro {

// Sways once on its ropes when it comes.
class HangingBoard final : public Component {
 public:
  static Type Describe() { return Described<HangingBoard>("HangingBoard", {}); }
  void BecameEnabled() override {
    constexpr float degrees = 1, seconds = 1.4f;
    The<Tweens>().PunchRotation(*node, degrees, seconds);
  }
};

}  // namespace tumbro
