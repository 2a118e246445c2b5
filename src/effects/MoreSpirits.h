// Other ways for spirits to clear a board. No event of the game calls them yet: whoever wants one enqueues it.
#pragma once
#include "engine/play/AnimManager.h"
#include "platform/base/Geometry.h"

namespace tumbro {

// A swarm shakes the three upper rows until their normal and blowing bricks are gone.
class AnimHelperSpiritDestroyBlocks final : public IAnim {
 public:
  void ExecuteAnimation() override;
};

// A spirit strikes the four upper rows, one after another.
class AnimHelperSpiritLightning final : public IAnim {
 public:
  explicit AnimHelperSpiritLightning(Vec2 spirit) : spirit_(spirit) {}
  void ExecuteAnimation() override;

 private:
  Vec2 spirit_;
};

// A kind spirit makes the bricks of three rows vanish, wherever they lie.
class AnimRevivalAngel final : public IAnim {
 public:
  void ExecuteAnimation() override;
};

}  // namespace tumbro
