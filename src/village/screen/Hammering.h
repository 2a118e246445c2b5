#pragma once
#include "platform/base/Describe.h"
#include "platform/motion/Particles.h"
#include "platform/scene/Component.h"

namespace tumbro {

// A hammer at work: draws back slowly, strikes, and splinters fly. It holds its handle's end.
class Hammering final : public Component {
 public:
  static Type Describe();

  float after = 0;  // seconds until its first stroke, so that two take turns
  Ref<Particles> splinters;

  void Started() override;

 private:
  void Strike();
  int strokes_ = 0;
};

}  // namespace tumbro
