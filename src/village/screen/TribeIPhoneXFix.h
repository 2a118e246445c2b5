#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Lowers the village's top bar on very tall screens, unless a notch has done so.
class TribeIPhoneXFix final : public Component {
 public:
  static Type Describe();
  void LateUpdate() override;
};

}  // namespace tumbro
