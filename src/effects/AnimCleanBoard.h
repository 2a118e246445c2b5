// A runner crosses the board, and all bricks go. The game itself never starts it.
#pragma once
#include "engine/turn/AnimManager.h"

namespace tumbro {

class AnimCleanBoard final : public IAnim {
 public:
  void ExecuteAnimation() override;
};

}  // namespace tumbro
