#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// Lowers the village's top bar on very tall screens, unless a notch has done so.
class TribeIPhoneXFix final : public Component {
 public:
  static Type Describe();
  void LateUpdate() override;
};

}  // namespace tumbro
