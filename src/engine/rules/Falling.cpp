#include "engine/rules/Falling.h"

#include <algorithm>

namespace tumbro::rules {
namespace {

constexpr float delayPerRow = .03f;

void NoteLandedBird(Board& board, int32_t brickId) {
  const BrickFeature* record = board.brickFeatures.Find(brickId);
  if (record && record->brickThemeType == BrickThemeTypeEnum::Bird) board.birdBrickListToBeRemove.push_back(brickId);
}

// Rows below the brick that are empty under its whole length.
int FallDistance(const BoardMatrix& matrix, Cell leftmost, int length) {
  int distance = 0;
  for (int row = leftmost.row - 1; row >= 0; row--) {
    const int32_t* below = matrix[row] + leftmost.column;
    for (int i = 0; i < length; i++) {
      if (below[i] != 0) return distance;
    }
    distance++;
  }
  return distance;
}

// From the bottom up, so that one pass settles the board. Calls `fell(id, row, distance)` for each brick that does.
template <class Fell>
void Settle(BoardMatrix& matrix, Fell fell) {
  for (int row = 1; row < matrix.Rows(); row++) {
    if (matrix.RowEmpty(row)) continue;
    int32_t* cells = matrix[row];
    for (int column = 0; column < BoardMatrix::columns;) {
      int32_t id = cells[column];
      if (id == 0) {
        column++;
        continue;
      }
      int length = BrickLengthOf(id);
      if (int distance = FallDistance(matrix, {row, column}, length)) {
        std::fill_n(cells + column, length, 0);
        std::fill_n(matrix[row - distance] + column, length, id);
        fell(id, row, distance);
      }
      column += length;
    }
  }
}

}  // namespace

void DropBricks(BoardMatrix& matrix) {
  Settle(matrix, [](int32_t, int, int) {});
}

bool FallFreeBricks(Board& board, std::vector<BrickFall>& falls) {
  falls.clear();
  int delaySteps = -1;  // one for each row that bricks fall from
  Settle(board.boardMatrix, [&](int32_t id, int row, int distance) {
    bool firstOfRow = falls.empty() || falls.back().row != row;
    delaySteps += firstOfRow;
    falls.push_back({id, row, distance, float(delaySteps) * delayPerRow, firstOfRow && delaySteps % 2 == 0});
    if (board.IsActivity() && distance == row) NoteLandedBird(board, id);
  });
  return !falls.empty();
}

}  // namespace tumbro::rules
