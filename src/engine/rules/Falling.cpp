#include "engine/rules/Falling.h"

#include <algorithm>

namespace tumbro::rules {
namespace {

constexpr float delayPerRow = .03f;

void NoteLandedBird(Board& board, int32_t brickId) {
  const BrickFeature* record = board.brickFeatures.Find(brickId);
  if (record && record->brickThemeType == BrickThemeTypeEnum::Bird) board.birdBrickListToBeRemove.push_back(brickId);
}

}  // namespace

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

bool FallFreeBricks(Board& board, std::vector<BrickFall>& falls) {
  falls.clear();
  BoardMatrix& matrix = board.boardMatrix;
  int rowsWithFalls = 0;
  for (int row = 1; row < matrix.Rows(); row++) {
    if (matrix.RowEmpty(row)) continue;
    int32_t* cells = matrix[row];
    bool firstOfRow = true;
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
        rowsWithFalls += firstOfRow;
        int delaySteps = rowsWithFalls - 1;
        falls.push_back({id, row, distance, float(delaySteps) * delayPerRow, firstOfRow && delaySteps % 2 == 0});
        firstOfRow = false;
        if (board.IsActivity() && distance == row) NoteLandedBird(board, id);
      }
      column += length;
    }
  }
  return !falls.empty();
}

}  // namespace tumbro::rules
