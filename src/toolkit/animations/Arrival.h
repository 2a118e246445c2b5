#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Pops up a moment after what it lies on. Only its look grows, so layouts and tweens aren't disturbed.
class Arrival final : public Component {
 public:
  static Type Describe();

  float delay = .1f;
  float stagger = 0;  // later by that for each sibling before it

  void Skip() { begin_ = -1; }  // it has been there all the time

  void BecameEnabled() override;
  void Inherit(Look&) override;

 private:
  double begin_ = 0;
};

}  // namespace tumbro
