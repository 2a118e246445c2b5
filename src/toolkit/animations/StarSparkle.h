#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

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
