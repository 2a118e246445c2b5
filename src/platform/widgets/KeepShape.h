#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Gives its node, in the middle of its parent, the greatest size of this shape that fits: or the least that covers it.
// `zoom` keeps the size and scales the node instead, with all that stands on it.
class KeepShape final : public Component {
 public:
  static Type Describe();
  Vec2 shape{1080, 1920};
  bool cover = false;
  bool zoom = false;

  void BecameEnabled() override { Fit(); }
  void LateUpdate() override { Fit(); }

 private:
  void Fit();
};

}  // namespace tumbro
