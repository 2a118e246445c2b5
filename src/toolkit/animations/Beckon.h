#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Hops a few times, lands softly and rests, on and on: "look here!" It is still while a guide leads elsewhere. Only its
// look moves, along its own upright axis.
class Beckon final : public Component {
 public:
  static Type Describe();

  float reach = 14;  // downwards when it is negative
  int hops = 1;
  float hopSeconds = .42f;
  float rest = 2;
  float delay = .5f;  // before the first one

  void BecameEnabled() override;
  void Inherit(Look&) override;

 private:
  double begin_ = 0;
};

}  // namespace tumbro
