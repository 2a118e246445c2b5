#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// Now and then a star flashes on one of the pictures here and below.
class StarSparkle final : public Component {
 public:
  static Type Describe() { return Described<StarSparkle>("StarSparkle", {}); }
  void Started() override;

 private:
  void Sparkle();
};

}  // namespace tumbro
