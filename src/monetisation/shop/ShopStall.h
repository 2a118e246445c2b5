#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// The stall's counter is as high as what lies on it, and the monster behind it as large as the room above allows.
class ShopStall final : public Component {
 public:
  static Type Describe();

  Ref<Node> list, counter, monster;

  void LateUpdate() override;
};

}  // namespace tumbro
