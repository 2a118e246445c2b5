// The helper spirit keeps its promise: a swarm of its friends flies over the full board, and the four upper rows burst.
// What is gone is gone at once, for the rules and on the disk; the rest is the show.
#pragma once
#include "engine/turn/AnimManager.h"

namespace tumbro {

class AnimHelperSpiritCombined final : public IAnim {
 public:
  void ExecuteAnimation() override;
};

}  // namespace tumbro
