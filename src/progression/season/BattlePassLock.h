#pragma once
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// The gate behind the last completed stage.
class BattlePassLock final : public Component {
 public:
  static Type Describe();

  std::vector<Ref<Node>> myBars;
  Ref<Node> lockPart;

  // Ends when the bars have grown again.
  Routine JumpToPosition(Vec2 goal);
};

}  // namespace tumbro
