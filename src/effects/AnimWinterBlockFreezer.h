// A snowball rolls in over a brick, drops and freezes what it hits. The turn goes on meanwhile.
#pragma once
#include "engine/turn/AnimManager.h"
#include "platform/base/Describe.h"

namespace tumbro {

class AnimWinterBlockFreezer final : public IAnim {
 public:
  explicit AnimWinterBlockFreezer(Ref<Node> target) : targetBrickGameObject_(target) {}
  void ExecuteAnimation() override;

 private:
  Ref<Node> targetBrickGameObject_;
};

// Passes through bricks that can't be frozen.
class SnowBallFalling final : public Component {
 public:
  static Type Describe();
  void Created() override;

 private:
  void Meet(Node& brick);
};

}  // namespace tumbro
