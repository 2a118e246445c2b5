/*
 * Works out how far bricks can slide, carries out a drag, and judges how close the pile is to the
 * top. ObjectDragged checks the free space before it writes any cell, then allows a new row and
 * restarts the combo that clearing builds up. CheckLevelOver and ManageDangerZone keep their last
 * result on the board, so their answers depend on earlier calls.
 */
#include "engine/rules/Moves.h"

#include <algorithm>
#include <utility>

#include "platform/base/Log.h"

namespace tumbro::rules {

// Counts empty cells outwards until a brick or the edge. A brick of length 2 at column 3, with
// bricks at columns 0 and 6 and nothing between, gets left 2 and right 1.
MoveSpace GetMoveSpace(const BoardMatrix& matrix, Cell leftmost, int length) {
  const int32_t* cells = matrix[leftmost.row];
  MoveSpace space;
  while (leftmost.column - space.left > 0 && cells[leftmost.column - space.left - 1] == 0) space.left++;
  int right = leftmost.column + length;
  while (right + space.right < BoardMatrix::columns && cells[right + space.right] == 0) space.right++;
  return space;
}

std::optional<MoveSpace> GetMoveSpace(const Board& board, int32_t brickId) {
  Cell cell = board.FindBrick(brickId);
  // No value means the brick isn't on the board; one that is merely stuck gets a space of 0 and 0.
  if (!cell.Exists()) return {};
  return GetMoveSpace(board.boardMatrix, cell, BrickLengthOf(brickId));
}

void GetMovableBlocks(const BoardMatrix& matrix, std::vector<int32_t>& brickIds) {
  brickIds.clear();
  for (int row = 0; row < matrix.Rows(); row++) {
    if (matrix.RowEmpty(row)) continue;
    const int32_t* cells = matrix[row];
    for (int column = 0; column < BoardMatrix::columns;) {
      int32_t id = cells[column];
      if (id == 0) {
        column++;
        continue;
      }
      int next = column + BrickLengthOf(id);
      // Looks at cells alone, so a brick held by vines is listed too if it has room.
      bool freeLeft = column > 0 && cells[column - 1] == 0;
      bool freeRight = next < BoardMatrix::columns && cells[next] == 0;
      if (freeLeft || freeRight) brickIds.push_back(id);
      column = next;
    }
  }
}

bool ObjectDragged(Board& board, int32_t brickId, int columns) {
  Cell cell = board.FindBrick(brickId);
  if (!cell.Exists() || columns == 0) return false;
  int length = BrickLengthOf(brickId);
  MoveSpace space = GetMoveSpace(board.boardMatrix, cell, length);
  // Negative columns go left. The space ends at the first obstacle, so a brick can't jump over
  // another.
  if (columns < -space.left || columns > space.right) return false;

  int32_t* cells = board.boardMatrix[cell.row];
  // Emptying must come first: a brick of length 3 moved by 1 overlaps its old place in two cells,
  // which would otherwise be wiped.
  std::fill_n(cells + cell.column, length, 0);
  std::fill_n(cells + cell.column + columns, length, brickId);
  board.allowCreateRow = true;
  board.newMoveMadeForWinter = true;
  board.currentBonusMultiplier = 0;
  return true;
}

int RowsToKeep(const Board& board) {
  if (board.revival == Revival::Refilling) return 7;
  // Level 1 keeps 2 rows, level 3 keeps 4, and from level 5 on it stays at 6.
  return std::clamp(board.currentLevel + 1, 2, 6);
}

void CheckNthRow(Board& board, int row) {
  if (row < 0 || row >= board.boardMatrix.Rows()) return;
  // Only ever grants the new row; a filled row doesn't take the permission back.
  if (board.boardMatrix.RowEmpty(row)) board.allowCreateRow = true;
}

std::optional<LevelOver> CheckLevelOver(Board& board) {
  // Once set, the result stands even if the top row has emptied since.
  if (board.levelOver) return board.levelOver;
  if (board.boardMatrix.RowEmpty(board.boardMatrix.Rows() - 1)) return {};
  if (board.enableOverflow) {
    // Adds boardHeight empty rows on top, 10 becoming 20, and the game runs on with levelOver
    // unset.
    board.IncreaseBoardMatrixHeight();
  } else {
    board.levelOver = LevelOver::ByOverflow;
  }
  return board.levelOver;
}

int GetTopBlock(const BoardMatrix& matrix) {
  int row = matrix.Rows() - 1;
  while (row > 0 && matrix.RowEmpty(row)) row--;
  return row;
}

std::vector<int32_t> GetDangerZoneList(const BoardMatrix& matrix) {
  std::vector<int32_t> brickIds;
  for (int row = matrix.Rows() - 3; row < matrix.Rows(); row++) {
    const int32_t* cells = matrix[row];
    for (int column = 0; column < BoardMatrix::columns; column++) {
      // Neighbouring cells with the same id belong to one brick, so each is listed once, at its
      // leftmost cell.
      bool startsHere = column == 0 || cells[column - 1] != cells[column];
      if (cells[column] != 0 && startsHere) brickIds.push_back(cells[column]);
    }
  }
  return brickIds;
}

std::optional<DangerChange> ManageDangerZone(Board& board) {
  int previous = std::exchange(board.topBlock, GetTopBlock(board.boardMatrix));
  // A steady height reports nothing; a rise and a fall both count as a change.
  if (board.topBlock == previous) return {};

  DangerChange change;
  if (board.topBlock >= 8) change.dangerZoneList = GetDangerZoneList(board.boardMatrix);
  if (board.topBlock == 4) change.shortWarnings = 1;
  if (board.topBlock == 6) change.shortWarnings = 2;
  return change;
}

bool CanReviveInThisGame(const Board& board) {
  // The limits are exclusive: a score of 10000 still allows 2 revivals, 10001 allows 3 and 20001
  // allows 4.
  int limit = board.currentScore > 20000 ? 4 : board.currentScore > 10000 ? 3 : 2;
  LogInfo("###RevivalsUsedInThisGame # : " + std::to_string(board.revivalsUsedInThisGame));
  return board.revivalsUsedInThisGame < limit;
}

}  // namespace tumbro::rules
