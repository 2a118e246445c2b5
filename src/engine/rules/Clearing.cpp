/*
 * Takes full rows and blasts off the board and writes down, in order, what happened. DestroyBricks
 * goes through the rows from the bottom, scoring and gathering as it goes, and tells the removals
 * once the last row has been seen; RemoveOneBlowingBrick does the same for a single blast without
 * a full row. Both fill the caller's ClearStep, whose lists let later passes see what earlier ones
 * already took. Records outlive the cells, so ForgetRemovedBricks has to read the step's events
 * before the next Begin wipes them.
 */
#include "engine/rules/Clearing.h"

#include <algorithm>
#include <array>

#include "engine/rules/Moves.h"
#include "engine/rules/Score.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"

namespace tumbro {
namespace {

using Kind = BoardEvent::Kind;

constexpr float thunderSeconds = .3f;  // all bolts of a blast start within this time

bool Contains(const std::vector<int32_t>& brickIds, int32_t brickId) {
  return std::find(brickIds.begin(), brickIds.end(), brickId) != brickIds.end();
}

void LogMissingRecord(int32_t brickId, int row, int column) {
  LogError("BrickFeature is null for brickID: " + std::to_string(brickId) + "i,j: " + std::to_string(row) + "," +
           std::to_string(column));
}

// The clearing and the charger as they go, writing down what happens.
class Clearing {
 public:
  // Keeps references only, so the board and the step must outlive it.
  Clearing(Board& board, ClearStep& step) : board_(board), step_(step) {}

  void GatherBricksToBeRemoved(int row, int multiplier);
  void CheckStoneBricks(int row);
  void RemoveBlownBricks();
  void RemoveStones();
  void RemoveRowBricks();
  void RemoveBirds();

  void ProcessRemoveFeature(BrickFeature& record);
  void SetScore(int32_t brickId, int row, int column, int multiplier);
  // Writes events only: emptying the cells is up to the caller, and the record stays.
  void RemoveABrick(int32_t brickId, int32_t sourceBrick) {
    rules::TellRemoval(board_, brickId, sourceBrick, step_.events);
  }
  void CastThunder(const BlownNeighbor& blown, float delay);

 private:
  void GatherBlowingBricks(int row);
  void GatherRowBrick(BrickFeature& record, int row, int column, int multiplier);
  void ScoreBlownBricks(int multiplier);
  bool Processed(int32_t brickId) const { return Contains(step_.brickIdFeaturesProcessed, brickId); }
  void MarkProcessed(int32_t brickId) { step_.brickIdFeaturesProcessed.push_back(brickId); }

  // Calls `visit(id, column)` for each brick of a row.
  template <class Visit>
  void ForEachBrick(int row, Visit visit) {
    for (int column = 0; column < BoardMatrix::columns;) {
      // The id is read before the visit, so a visit may empty the brick's cells without upsetting
      // the step to the next one. Id 7, for example, has length ((7 - 1) & 3) + 1 = 3 and moves
      // the column on by 3.
      int32_t id = board_.boardMatrix[row][column];
      if (id != 0) visit(id, column);
      column += id != 0 ? BrickLengthOf(id) : 1;
    }
  }

  Board& board_;
  ClearStep& step_;
};

void Clearing::GatherBricksToBeRemoved(int row, int multiplier) {
  // Blasts come first, because the stone and row passes below ask IsBlown which bricks a blast
  // already takes.
  GatherBlowingBricks(row);
  CheckStoneBricks(row + 1);
  CheckStoneBricks(row - 1);
  ForEachBrick(row, [&](int32_t id, int column) {
    if (BrickFeature* record = board_.brickFeatures.Find(id)) {
      GatherRowBrick(*record, row, column, multiplier);
    } else {
      LogMissingRecord(id, row, column);
    }
  });
  ScoreBlownBricks(multiplier);
}

void Clearing::GatherBlowingBricks(int row) {
  ForEachBrick(row, [&](int32_t id, int column) {
    const BrickFeature* record = board_.brickFeatures.Find(id);
    if (!record || record->brickType != BrickTypeEnum::Blowing) return;
    std::vector<BlownNeighbor>& blown = step_.blownNeighborsToBeRemoved;
    // A brick caught by an earlier blast has its entry already; a second one would remove it
    // twice.
    if (rules::IsBlown(blown, id)) return;
    BlownNeighbor itself = {1, record->brickType, id, row, column, id};
    blown.push_back(itself);
    rules::GatherBlownBricks(board_, itself, blown);
  });
}

void Clearing::CheckStoneBricks(int row) {
  // The neighbours of the bottom and top rows lie off the board, so such rows are turned away
  // here.
  if (!board_.IsActivity() || row < 0 || row >= board_.boardMatrix.Rows()) return;
  ForEachBrick(row, [&](int32_t id, int) {
    const BrickFeature* record = board_.brickFeatures.Find(id);
    if (!record || record->brickThemeType != BrickThemeTypeEnum::Stone) return;
    // A stone can be met twice: with rows 2 and 4 full, one in row 3 is above the first and below
    // the second.
    if (Contains(step_.stoneBrickToBeRemoved, id) || rules::IsBlown(step_.blownNeighborsToBeRemoved, id)) return;
    step_.stoneBrickToBeRemoved.push_back(id);
  });
}

// A covered brick pays with its cover and keeps its cells. A plain one leaves its cells now, while
// a Blowing brick without a cover waits for RemoveBlownBricks. All of them score for the row.
void Clearing::GatherRowBrick(BrickFeature& record, int row, int column, int multiplier) {
  int32_t id = record.brickId;
  if (record.HasCover()) {
    if (Processed(id)) {
      LogError("BrickFeature is already processed! brickID:" + std::to_string(id));
    } else {
      ProcessRemoveFeature(record);
      MarkProcessed(id);
    }
  } else if (record.brickType != BrickTypeEnum::Blowing) {
    board_.ClearCells(row, id);
    // Blown bricks are told by RemoveBlownBricks, so listing them here as well would report their
    // removal twice.
    if (!rules::IsBlown(step_.blownNeighborsToBeRemoved, id)) step_.brickListInRow.push_back(id);
  }
  SetScore(id, row, column, multiplier);
}

// Scores every blast of this step again, those of rows cleared before this one included.
void Clearing::ScoreBlownBricks(int multiplier) {
  float delay = 0;
  for (const BlownNeighbor& blown : step_.blownNeighborsToBeRemoved) {
    if (BrickFeature* record = board_.brickFeatures.Find(blown.brickId)) {
      // Blowing bricks are passed over because GatherRowBrick scores them with their row.
      if (record->brickType != BrickTypeEnum::Blowing) SetScore(blown.brickId, blown.row, blown.column, multiplier);
      // The list is walked again for each cleared row, so the mark keeps one brick from losing its
      // feature twice.
      if (record->brickThemeType == BrickThemeTypeEnum::Frozen && !Processed(blown.brickId)) {
        ProcessRemoveFeature(*record);
        MarkProcessed(blown.brickId);
      }
    }
    CastThunder(blown, delay);
    // Spreads the bolts evenly: three entries start at 0, .1 and .2 seconds. An entry without a
    // bolt still uses up its share.
    delay += thunderSeconds / float(step_.blownNeighborsToBeRemoved.size());
  }
}

void Clearing::RemoveBlownBricks() {
  for (const BlownNeighbor& blown : step_.blownNeighborsToBeRemoved) board_.ClearCells(blown.row, blown.brickId);
  for (const BlownNeighbor& blown : step_.blownNeighborsToBeRemoved) RemoveABrick(blown.brickId, blown.sourceBrick);
}

// Has to wait until all rows are gathered, as only then is the list of blown bricks complete.
// Stones that stay lose just the feature, so no cells change.
void Clearing::RemoveStones() {
  for (int32_t id : step_.stoneBrickToBeRemoved) {
    BrickFeature* record = board_.brickFeatures.Find(id);
    bool leaves = rules::IsBlown(step_.blownNeighborsToBeRemoved, id);  // by the blast of a higher row
    if (!record || leaves || Processed(id)) continue;
    ProcessRemoveFeature(*record);
    MarkProcessed(id);
  }
}

void Clearing::RemoveRowBricks() {
  // GatherRowBrick has emptied the cells already; what remains is to tell the removal, with 0 for
  // no blast.
  for (int32_t id : step_.brickListInRow) RemoveABrick(id, 0);
}

void Clearing::RemoveBirds() {
  for (int32_t id : board_.birdBrickListToBeRemove) {
    // FallFreeBricks notes a bird when its fall ends on row 0, so no other row needs emptying.
    board_.ClearCells(0, id);
    RemoveABrick(id, 0);
  }
  // Left filled, the list would send every later DestroyBricks call back here and full rows would
  // never be cleared.
  board_.birdBrickListToBeRemove.clear();
}

void Clearing::ProcessRemoveFeature(BrickFeature& record) {
  // The event must copy the feature before the next line resets it.
  step_.events.push_back({.kind = Kind::FeatureRemoved, .brickId = record.brickId, .feature = record.brickThemeType});
  record.brickThemeType = BrickThemeTypeEnum::Normal;
}

void Clearing::SetScore(int32_t brickId, int row, int column, int multiplier) {
  // Activity boards keep no score, so there is no Scored event either.
  if (board_.IsActivity()) return;
  int points = rules::PointsOf(BrickLengthOf(brickId), multiplier);
  board_.currentScore += points;
  step_.events.push_back({.kind = Kind::Scored, .brickId = brickId, .row = row, .column = column, .value = points});
}

void Clearing::CastThunder(const BlownNeighbor& blown, float delay) {
  if (blown.SetItselfOff()) return;
  step_.events.push_back(
      {.kind = Kind::Thunder, .brickId = blown.brickId, .sourceBrick = blown.sourceBrick, .delay = delay});
}

}  // namespace

void ClearStep::Begin() {
  events.clear();
  rowsCleared = 0;
  blownNeighborsToBeRemoved.clear();
  brickListInRow.clear();
  brickIdFeaturesProcessed.clear();
  stoneBrickToBeRemoved.clear();
}

namespace rules {

// Cells come from the matrix but features from the board, so a caller can test an arrangement that
// isn't on the board. In an activity level one Stone or Bird holds the whole row; a brick without
// a record doesn't.
bool RowFull(const Board& board, const BoardMatrix& matrix, int row) {
  if (!matrix.RowFilled(row)) return false;
  if (!board.IsActivity()) return true;
  const int32_t* cells = matrix[row];
  return std::none_of(cells, cells + BoardMatrix::columns, [&](int32_t id) {
    const BrickFeature* record = board.brickFeatures.Find(id);
    return record &&
           (record->brickThemeType == BrickThemeTypeEnum::Stone || record->brickThemeType == BrickThemeTypeEnum::Bird);
  });
}

// Needs the record still in place to know the pay and the feature. The pay is told before the
// removal, and a brick without a record is still reported as removed.
void TellRemoval(const Board& board, int32_t brickId, int32_t sourceBrick, std::vector<BoardEvent>& events) {
  BoardEvent removal = {.kind = Kind::BrickRemoved, .brickId = brickId, .sourceBrick = sourceBrick};
  if (const BrickFeature* record = board.brickFeatures.Find(brickId)) {
    bool bonus = record->brickType == BrickTypeEnum::Bonus, present = record->brickType == BrickTypeEnum::Present;
    if (bonus || present) events.push_back({.kind = bonus ? Kind::GemEarned : Kind::PresentEarned, .brickId = brickId});
    if (board.IsActivity()) removal.feature = record->brickThemeType;
  }
  events.push_back(removal);
}

bool DestroyBricks(Board& board, ClearStep& step, LevelRules& levels) {
  step.Begin();
  Clearing clearing(board, step);
  // Landed birds take a step of their own: full rows wait for the next call, and rowsCleared stays
  // 0 although the result is true.
  if (!board.birdBrickListToBeRemove.empty()) {
    clearing.RemoveBirds();
    return true;
  }
  for (int row = 0; row < board.boardMatrix.Rows(); row++) {
    // Blown bricks keep their cells until the loop is over, so a row that a lower row's blast
    // reaches still counts as full.
    if (!RowFull(board, board.boardMatrix, row)) continue;
    // The multiplier grows with each row and carries over between calls until a move resets it.
    // After a move at level 3, two full rows score with 1 × 3 and 2 × 3, unless the first raises
    // the level.
    int combo = board.currentBonusMultiplier = NextBonusMultiplier(board.currentBonusMultiplier);
    step.events.push_back({.kind = Kind::RowCleared, .row = row, .value = combo});
    clearing.GatherBricksToBeRemoved(row, combo * board.currentLevel);
    levels.CheckLevelUp(board);
    step.events.push_back({.kind = Kind::RowScored, .row = row});
    step.rowsCleared++;
  }
  if (step.rowsCleared == 0) return false;
  clearing.RemoveBlownBricks();
  clearing.RemoveStones();
  clearing.RemoveRowBricks();
  return true;
}

bool RemoveOneBlowingBrick(Board& board, int32_t brickId, ClearStep& step, LevelRules& levels) {
  LogInfo("RemoveOneBlowingBrick brickId" + std::to_string(brickId));
  step.Begin();
  Cell cell = board.FindBrick(brickId);
  if (!cell.Exists()) return false;
  if (!board.brickFeatures.Find(brickId)) {
    LogMissingRecord(brickId, cell.row, cell.column);
    return false;
  }

  std::vector<BlownNeighbor>& neighborBricks = step.blownNeighborsToBeRemoved;
  // Entered as Blowing whatever its real type, which is why the loop below gives the brick itself
  // no points.
  neighborBricks.push_back({1, BrickTypeEnum::Blowing, brickId, cell.row, cell.column, brickId});
  // Hands over a copy, since a reference to the first element would dangle once the vector grows.
  GatherBlownBricks(board, BlownNeighbor(neighborBricks[0]), neighborBricks);

  Clearing clearing(board, step);
  float delay = 0;
  for (const BlownNeighbor& blown : neighborBricks) {
    BrickFeature& record = *board.brickFeatures.Find(blown.brickId);
    // Multiplier 1: neither combo nor level raises the points of a charger, and the running combo
    // is left alone.
    if (blown.brickType != BrickTypeEnum::Blowing) clearing.SetScore(blown.brickId, blown.row, blown.column, 1);
    clearing.CastThunder(blown, delay);
    delay += thunderSeconds / float(neighborBricks.size());
    if (record.HasCover()) {
      clearing.ProcessRemoveFeature(record);
    } else {
      board.ClearCells(blown.row, blown.brickId);
      clearing.RemoveABrick(blown.brickId, blown.sourceBrick);
    }
  }
  levels.CheckLevelUp(board);
  step.events.push_back({.kind = Kind::RowScored, .row = cell.row});
  return true;
}

// Works from the BrickRemoved events alone, so bricks that only lost a feature keep their records.
// An id whose record is already gone does no harm.
void ForgetRemovedBricks(Board& board, const ClearStep& step) {
  for (const BoardEvent& event : step.events) {
    if (event.kind == Kind::BrickRemoved) board.brickFeatures.Remove(event.brickId);
  }
}

int FindDominantColorOnBoard(const Board& board) {
  std::array<int, Constants::colorList.size()> cells = {};
  for (int row = 0; row < board.boardMatrix.Rows(); row++) {
    for (int column = 0; column < BoardMatrix::columns; column++) {
      int32_t id = board.boardMatrix[row][column];
      if (id == 0) continue;
      const BrickFeature* record = board.brickFeatures.Find(id);
      if (!record) {
        LogMissingRecord(id, row, column);
      } else if (record->brickType == BrickTypeEnum::Normal) {
        // Counts cells, not bricks: one brick of length 4 outweighs three of length 1.
        cells[record->brickColorId]++;
      }
    }
  }
  // max_element returns the first of equal counts, hence the lowest id. Without any Normal brick
  // the answer is 0.
  return int(std::max_element(cells.begin(), cells.end()) - cells.begin());
}

Cell FindBirdBrickLandingPoint(const BoardMatrix& matrix, Random& random) {
  std::array<Cell, BoardMatrix::columns> useableLandingPoints;
  int count = 0;
  for (int column = 0; column < BoardMatrix::columns; column++) {
    int row = matrix.Rows() - 1;
    while (row >= 0 && matrix[row][column] == 0) row--;
    // Empty columns end at row -1 and columns filled to the top have no cell above, so neither
    // offers a place.
    if (row >= 0 && row + 1 < matrix.Rows()) useableLandingPoints[count++] = {row + 1, column};
  }
  // Draws only when there is a choice; otherwise the default Cell, for which Exists is false, says
  // there is none.
  return count > 0 ? useableLandingPoints[random.Below(count)] : Cell();
}

}  // namespace rules
}  // namespace tumbro
