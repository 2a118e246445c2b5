/*
 * Lists the slides open on a matrix and picks by chance one that leaves a full row once the bricks
 * have fallen. The search draws candidates from the list one by one, plays each on a copy and
 * stops at the first that clears, so the board itself stays as it was.
 */
#include "engine/levels/MoveSearch.h"

#include <algorithm>

#include "engine/rules/Clearing.h"
#include "engine/rules/Falling.h"
#include "platform/base/RandomHelper.h"

namespace tumbro::rules {
namespace {

void ListMovementsOfRow(const int32_t* cells, int row, std::vector<BlockMovementInfo>& movements) {
  for (int column = 0; column < BoardMatrix::columns; column++) {
    if (cells[column] != 0) continue;
    int end = column;
    while (end < BoardMatrix::columns && cells[end] == 0) end++;
    for (int steps = end - column; steps > 0; steps--) {
      // With a brick of length 2 in columns 0 and 1, a gap in 2 to 4 and another brick at 5, this
      // adds 3, 2 and 1 steps for the left brick from column 0, and -3, -2 and -1 for the right
      // one from column 5.
      if (column > 0) {
        int32_t id = cells[column - 1];
        movements.push_back({id, steps, row, column - BrickLengthOf(id)});
      }
      if (end < BoardMatrix::columns) movements.push_back({cells[end], -steps, row, end});
    }
    // The loop's own increment then skips the cell at end, which is filled or past the edge.
    column = end;
  }
}

bool ClearsARow(const Board& board, const BoardMatrix& trial) {
  for (int row = 0; row < trial.Rows(); row++) {
    if (RowFull(board, trial, row)) return true;
  }
  return false;
}

}  // namespace

void ListMovements(const BoardMatrix& matrix, std::vector<BlockMovementInfo>& movements) {
  movements.clear();
  for (int row = 0; row < matrix.Rows() && !matrix.RowEmpty(row); row++) {
    ListMovementsOfRow(matrix[row], row, movements);
  }
}

void ListMovements(const Board& board, std::vector<BlockMovementInfo>& movements) {
  ListMovements(board.boardMatrix, movements);
  if (!board.IsActivity()) return;  // there are no vines
  std::erase_if(movements, [&](const BlockMovementInfo& move) { return board.HeldByVines(move.id); });
}

void TryMovement(BoardMatrix& matrix, const BlockMovementInfo& move) {
  int32_t* cells = matrix[move.row] + move.column;
  int length = BrickLengthOf(move.id);
  std::fill_n(cells, length, 0);
  // Must follow the clearing: old and new cells overlap when a brick moves by less than its
  // length.
  std::fill_n(cells + move.stepsCount, length, move.id);
  DropBricks(matrix);
}

std::optional<BlockMovementInfo> FindSuggestedMovement(const Board& board, Random& random) {
  std::vector<BlockMovementInfo> readyForMovement;
  ListMovements(board, readyForMovement);
  BoardMatrix trial;
  while (!readyForMovement.empty()) {
    BlockMovementInfo move = RandomHelper::TakeOne(readyForMovement, random);
    // A fresh copy each time, since the last trial moved and dropped bricks in it.
    trial = board.boardMatrix;
    TryMovement(trial, move);
    if (ClearsARow(board, trial)) return move;
  }
  return {};
}

}  // namespace tumbro::rules
