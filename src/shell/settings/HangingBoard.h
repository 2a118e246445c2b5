#pragma once
#include "platform/base/Describe.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Component.h"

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
