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

// Rows below the brick that are empty under its whole length.
int FallDistance(const BoardMatrix&, Cell leftmost, int length);

// Settles the whole board and lists what fell, from the bottom up. False when everything stood already.
bool FallFreeBricks(Board&, std::vector<BrickFall>& falls);

}  // namespace rules
}  // namespace tumbro
