#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Shows the player's wisdom, where a totem asks for some.
class TotalWisdomMonitor final : public Component {
 public:
  static Type Describe();

  Ref<Node> counter;
  Ref<Label> amount;

  void Created() override;

 private:
  int32_t shown = -1;  // while it rolls
};

}  // namespace tumbro
