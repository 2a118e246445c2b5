/*
 * Keeps two views of the bricks in step: the cells of boardMatrix, which hold brick ids with 0 for
 * empty, and the records in brickFeatures under the same ids. PlaceBrick and RemoveBrick change
 * both together, and FindFault checks that the cells fit the ids.
 */
#include "engine/rules/Board.h"

#include <algorithm>
#include <cmath>

namespace tumbro {

void Board::Reset(GameModeEnum mode, bool overflowAllowed) {
  *this = Board();
  // The assignment above has wiped everything, the id counter included, so the settings must
  // follow it.
  gameMode = mode;
  enableOverflow = overflowAllowed && IsActivity();
  if (enableOverflow) boardMatrix.Resize(2 * Constants::boardHeight);
}

void Board::PlaceBrick(int row, int column, const BrickFeature& record) {
  // Overwrites whatever lies there and checks no bounds: the caller must see to it that the brick
  // fits.
  std::fill_n(boardMatrix[row] + column, BrickLengthOf(record.brickId), record.brickId);
  brickFeatures.Add(record);
}

void Board::RemoveBrick(int32_t brickId) {
  // A brick without cells still loses its record below.
  if (Cell cell = FindBrick(brickId); cell.Exists()) ClearCells(cell.row, brickId);
  brickFeatures.Remove(brickId);
  std::erase(birdBrickListToBeRemove, brickId);
}

Cell Board::FindBrick(int32_t brickId) const {
  // Goes up from row 0 and from left to right, so the result is the brick's leftmost cell.
  for (int row = 0; row < boardMatrix.Rows(); row++) {
    const int32_t* cells = boardMatrix[row];
    const int32_t* found = std::find(cells, cells + BoardMatrix::columns, brickId);
    if (found != cells + BoardMatrix::columns) return {row, int(found - cells)};
  }
  return {};
}

bool Board::HeldByVines(int32_t brickId) const {
  const BrickFeature* record = brickFeatures.Find(brickId);
  return record && record->brickThemeType == BrickThemeTypeEnum::Vine;
}

void Board::ClearCells(int row, int32_t brickId) {
  int32_t* cells = boardMatrix[row];
  std::replace(cells, cells + BoardMatrix::columns, brickId, 0);
}

int Board::GetComboCount() const {
  // Multipliers of 2, 4 and 8 give 1, 2 and 3; those between are rounded on the log scale, so 3
  // gives 2. Above 8 each further 4 adds one: 12 gives 4, 16 gives 5.
  if (currentBonusMultiplier < 2) return 0;
  if (currentBonusMultiplier > 8) return (currentBonusMultiplier - 8) / 4 + 3;
  return int(std::nearbyint(std::log2(float(currentBonusMultiplier))));
}

std::string Board::PrintMatrix() const {
  std::string text;
  for (int row = boardMatrix.Rows() - 1; row >= 0; row--) {
    for (int column = 0; column < BoardMatrix::columns; column++) {
      text += std::to_string(boardMatrix[row][column]) + "\t\t";
    }
    text += '\n';
  }
  return text;
}

std::string Board::FindFault() const {
  std::vector<int32_t> seen;
  for (int row = 0; row < boardMatrix.Rows(); row++) {
    const int32_t* cells = boardMatrix[row];
    for (int column = 0; column < BoardMatrix::columns;) {
      int32_t id = cells[column];
      if (id == 0) {
        column++;
        continue;
      }
      std::string name = "brick " + std::to_string(id);
      int length = BrickLengthOf(id);
      if (id < 0) return name + " has a negative id";
      // With a counter of 10, ids up to 40 pass, as (40 - 1) / 4 is 9; 41 gives 10 and is a fault.
      if ((id - 1) / 4 >= brickIdCounter) return name + " is newer than the id counter";
      // Also catches a brick with more cells than its length, as the surplus is met like a second
      // brick.
      if (std::find(seen.begin(), seen.end(), id) != seen.end()) return name + " lies in two places";
      if (column + length > BoardMatrix::columns) return name + " runs past the last column";
      // Must follow the check of the last column, or the count would read past the row.
      if (std::count(cells + column, cells + column + length, id) != length) return name + " lacks cells";
      const BrickFeature* record = brickFeatures.Find(id);
      if (record && (record->brickColorId < 0 || record->brickColorId >= int(Constants::colorList.size()))) {
        return name + " has no such colour";
      }
      seen.push_back(id);
      column += length;
    }
  }
  return {};
}

}  // namespace tumbro
