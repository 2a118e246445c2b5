// Bricks without support come down.
#pragma once
#include <vector>

#include "engine/rules/Board.h"

namespace tumbro {

struct BrickFall {
  int32_t brickId;
  int row;         // where it hung
  int distance;    // rows
  float delay;     // seconds until it starts
  bool dropSound;  // heard when it lands
};

namespace rules {

// Lets everything fall that has no support.
void DropBricks(BoardMatrix&);

// The same in a game. Lists what fell, from the bottom up. False when everything stood already.
bool FallFreeBricks(Board&, std::vector<BrickFall>& falls);

}  // namespace rules
}  // namespace tumbro
