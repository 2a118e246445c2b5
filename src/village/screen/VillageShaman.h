#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// The shaman rejoices with every building that has grown, each in its own way.
class Shaman_tribe_Animation final : public Component {
 public:
  static Type Describe();

  void GetHappy(int happiness);  // -1: any way

  void Created() override;
};

}  // namespace tumbro
