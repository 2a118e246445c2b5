// How far a Blowing brick's blast reaches.
#pragma once
#include <vector>

#include "engine/rules/Board.h"

namespace tumbro {

// One brick caught in a blast.
struct BlownNeighbor {
  int blowTier;  // depth in the chain, from 1
  BrickTypeEnum brickType;
  int32_t brickId;
  int row, column;      // its leftmost cell
  int32_t sourceBrick;  // whose blast reached it; itself when it set off the chain

  bool SetItselfOff() const { return sourceBrick == brickId; }
};

namespace rules {

bool IsBlown(const std::vector<BlownNeighbor>&, int32_t brickId);

// Adds every brick around the given one, and what those that are Blowing blast in turn, in the order the blast
// spreads. Changes nothing on the board.
void GatherBlownBricks(const Board&, const BlownNeighbor& source, std::vector<BlownNeighbor>& blown);

}  // namespace rules
}  // namespace tumbro
