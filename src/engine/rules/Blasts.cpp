/*
 * Follows a blast from brick to brick, depth first, and lists those it reaches. A Blowing brick
 * that is reached spreads on at once, before the remaining cells around the earlier one are tried.
 * The list of blown bricks also serves as the memory of visited ones.
 */
#include "engine/rules/Blasts.h"

#include <algorithm>

#include "platform/base/Log.h"

namespace tumbro::rules {
namespace {

class Blast {
 public:
  Blast(const Board& board, std::vector<BlownNeighbor>& blown) : board_(board), blown_(blown) {}

  // A brick of length 3 at column 2 reaches columns 2 to 4 above and below, and columns 1 and 5
  // beside it, but no corners.
  void SpreadFrom(int tier, int32_t source, int row, int column) {
    int length = BrickLengthOf(source);
    for (int i = 0; i < length; i++) Reach(tier, source, row - 1, column + i);
    Reach(tier, source, row, column - 1);
    Reach(tier, source, row, column + length);
    for (int i = 0; i < length; i++) Reach(tier, source, row + 1, column + i);
  }

 private:
  void Reach(int tier, int32_t source, int row, int column) {
    if (row < 0 || row >= board_.boardMatrix.Rows() || column < 0 || column >= BoardMatrix::columns) return;
    const int32_t* cells = board_.boardMatrix[row];
    int32_t id = cells[column];
    if (id == 0 || IsBlown(blown_, id)) return;
    const BrickFeature* record = board_.brickFeatures.Find(id);
    if (!record) {
      LogError("BrickFeature is null for brickID: " + std::to_string(id));
      return;
    }
    while (column > 0 && cells[column - 1] == id) column--;
    // Listed before spreading on, or two Blowing neighbours would blast each other without end.
    blown_.push_back({tier, record->brickType, id, row, column, source});
    if (record->brickType == BrickTypeEnum::Blowing) SpreadFrom(tier + 1, id, row, column);
  }

  const Board& board_;
  std::vector<BlownNeighbor>& blown_;
};

}  // namespace

bool IsBlown(const std::vector<BlownNeighbor>& blown, int32_t brickId) {
  return std::any_of(blown.begin(), blown.end(), [&](const BlownNeighbor& one) { return one.brickId == brickId; });
}

void GatherBlownBricks(const Board& board, const BlownNeighbor& source, std::vector<BlownNeighbor>& blown) {
  // Doesn't list the source itself: unless the caller has put it in blown, a chained blast can
  // reach back and add it.
  Blast(board, blown).SpreadFrom(source.blowTier, source.brickId, source.row, source.column);
}

}  // namespace tumbro::rules
