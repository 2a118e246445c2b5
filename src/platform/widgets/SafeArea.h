#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Keeps its node, which lies directly on a canvas, out of notches and rounded corners.
class SafeArea final : public Component {
 public:
  static Type Describe();
  bool left = true, right = true, top = true, bottom = true;  // the sides it keeps away from

  void BecameEnabled() override { Fit(); }
  void LateUpdate() override { Fit(); }

 private:
  void Fit();
};

}  // namespace tumbro
