// The river that the tribes lie in, with its shores and all that has no other purpose than to be looked at.
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class MapLand final : public Component {
 public:
  static Type Describe();
  void Created() override;
};

}  // namespace tumbro
