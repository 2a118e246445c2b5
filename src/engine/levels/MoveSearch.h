// Finds a slide that clears a row: what a hint shows. Works on copies of the board.
#pragma once
#include <optional>
#include <vector>

#include "engine/rules/Board.h"

namespace tumbro {

class Random;

struct BlockMovementInfo {
  int32_t id = -1;
  int stepsCount = 0;  // columns, to the right when positive
  int row = -1;
  int column = -1;  // leftmost, before the move

  bool operator==(const BlockMovementInfo&) const = default;
};

namespace rules {

// Every slide of a brick into the gap beside it, from the bottom up to the first empty row.
void ListMovements(const BoardMatrix&, std::vector<BlockMovementInfo>& movements);
// Only those that a player can make: vines hold some bricks.
void ListMovements(const Board&, std::vector<BlockMovementInfo>& movements);

// Makes the move and lets everything fall that lost its support.
void TryMovement(BoardMatrix&, const BlockMovementInfo&);

// One of the slides that clear a row, by chance; nothing when there is none.
std::optional<BlockMovementInfo> FindSuggestedMovement(const Board&, Random&);

}  // namespace rules
}  // namespace tumbro
