#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// A title that pops in over the village, whose camera holds still as long as it is there.
class titleAnimation final : public Component {
 public:
  static Type Describe();

  bool xAxis = true, yAxis = true;  // that it grows along

  void Started() override;
  void Destroyed() override;

 private:
  void Anim();
};

}  // namespace tumbro
