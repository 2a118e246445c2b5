// The smasher breaks all long bricks into smaller ones; if there are none, those of two cells.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/levels/NewRows.h"
#include "engine/turn/AnimManager.h"

namespace tumbro {

class AnimSmashBlocks final : public IAnim {
 public:
  void ExecuteAnimation() override;

  // From the bottom row up, each from left to right.
  static std::vector<int32_t> identifyTargetBlockIds();
};

// Widths from left to right. Empty for a brick that can't be broken.
std::vector<int> getSmashedBlockPattern(int blockWidth, Random&);

// Puts the pieces in the brick's place.
std::vector<Brick> BreakBrick(Board&, int32_t brickId, const std::vector<int>& pattern);

}  // namespace tumbro
