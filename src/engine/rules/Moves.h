// Sliding bricks, and what the board allows between one move and the next.
#pragma once
#include <optional>
#include <vector>

#include "engine/rules/Board.h"

namespace tumbro {

// Empty cells beside a brick.
struct MoveSpace {
  int left = 0, right = 0;
};

struct DangerChange {
  std::vector<int32_t> dangerZoneList;  // the alarm runs while it holds bricks
  int shortWarnings = 0;
};

namespace rules {

MoveSpace GetMoveSpace(const BoardMatrix&, Cell leftmost, int length);
std::optional<MoveSpace> GetMoveSpace(const Board&, int32_t brickId);  // nothing for a brick that isn't there

// Every brick with an empty cell beside it, from the bottom left.
void GetMovableBlocks(const BoardMatrix&, std::vector<int32_t>& brickIds);

// The player's move, by whole columns, to the right when positive. It earns a new row and starts a new combo. False
// when the way isn't free: nothing has changed then.
bool ObjectDragged(Board&, int32_t brickId, int columns);

// How many rows the turn loop keeps on the board outside activity levels.
int RowsToKeep(const Board&);

// A new row may rise when this one is empty. A row outside the board asks for none.
void CheckNthRow(Board&, int row);

// A brick in the top row ends the game, or raises the roof where the board may overflow.
std::optional<LevelOver> CheckLevelOver(Board&);

// Highest row above row 0 that holds a brick, else 0.
int GetTopBlock(const BoardMatrix&);

// Bricks of the top three rows.
std::vector<int32_t> GetDangerZoneList(const BoardMatrix&);

// Looks at the top of the board; nothing when it stands as high as the last time.
std::optional<DangerChange> ManageDangerZone(Board&);

bool CanReviveInThisGame(const Board&);

}  // namespace rules
}  // namespace tumbro
