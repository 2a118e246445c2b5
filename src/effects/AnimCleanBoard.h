// A runner crosses the board, and all bricks go. No button starts it.
#pragma once
#include "engine/play/AnimManager.h"

namespace tumbro {

class AnimCleanBoard final : public IAnim {
 public:
  void ExecuteAnimation() override;
};

}  // namespace tumbro
