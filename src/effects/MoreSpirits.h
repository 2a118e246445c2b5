// Other ways for spirits to clear a board. The game itself calls none of them.
#pragma once
#include "engine/turn/AnimManager.h"
#include "platform/base/Describe.h"
#include "platform/base/Geometry.h"
#include "platform/scene/Component.h"

namespace tumbro {

// A swarm shakes the three upper rows until their normal and blowing bricks are gone.
class AnimHelperSpiritDestroyBlocks final : public IAnim {
 public:
  enum class Order { AsTheSwarmFlies, OneByOne };

  explicit AnimHelperSpiritDestroyBlocks(Order order = Order::AsTheSwarmFlies) : order_(order) {}
  void ExecuteAnimation() override;

 private:
  Order order_;
};

// A spirit strikes the four upper rows, one after another.
class AnimHelperSpiritLightning final : public IAnim {
 public:
  explicit AnimHelperSpiritLightning(Vec2 spirit) : spirit_(spirit) {}
  void ExecuteAnimation() override;

 private:
  Vec2 spirit_;
};

// The same rows go without a bolt, from the top.
class AnimHelperSpiritRows final : public IAnim {
 public:
  void ExecuteAnimation() override;
};

// The bolts come from a swarm, and the bricks go as it flies.
class AnimHelperSpiritStorm final : public IAnim {
 public:
  void ExecuteAnimation() override;
};

// A kind spirit makes the bricks of three rows vanish, wherever they lie.
class AnimRevivalAngel final : public IAnim {
 public:
  void ExecuteAnimation() override;
};

// Calls them from buttons and moments of a template. They come as soon as the board is still.
class MoreSpirits final : public Component {
 public:
  static Type Describe();

  void DestroyBlocks();
  void DestroyBlocksOneByOne();
  void Lightning();  // from the old spirit, or from where he would wait
  void DestroyRows();
  void Storm();
  void RevivalAngel();
};

}  // namespace tumbro
