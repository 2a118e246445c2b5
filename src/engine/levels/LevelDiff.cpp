/*
 * Keeps a queue of coming rows and refills it in batches when it runs dry. A refill turns score,
 * level, rank, booster uses and the shift into a range of weights, draws a target from it and has
 * the matcher find shapes for that target. Activity games put the level's fixed rows first and
 * make some of the generated bricks special. The getters leave the front row in place, so
 * DequeueRow must be called before another can come up. Queued rows keep the difficulty of the
 * moment they were made.
 */
#include "engine/levels/LevelDiff.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/files/Numbers.h"

namespace tumbro {
namespace {

constexpr int rowsPerBatch = 10;

RowDescription DrawAnyRow(Random& random) {
  return RowFromDigits(random.Pick(BlockGroups).blockGroup);
}

}  // namespace

const RowDescription& LevelDiff::GetNextRow(const Board& board, Random& random) {
  if (blockGroupQueue.empty()) {
    LogInfo("GetNextRow Queue is EMPTY");
    std::span<const RowDescription> rows = GetNextRows(board, rowsPerBatch, random);
    // The span points into batch_, which the next refill clears, so the rows are copied here.
    blockGroupQueue.insert(blockGroupQueue.end(), rows.begin(), rows.end());
  }
  return blockGroupQueue.front();
}

const RowDescription& LevelDiff::GetNextActivityRow(const Board& board, const LevelConfig& config,
                                                    SpecialBrickConfig& special, Random& random) {
  LogInfo("GetNextRow Called BlockGroupQueue.Count : " + std::to_string(blockGroupQueue.size()));
  if (!blockGroupQueue.empty()) return blockGroupQueue.front();

  LogInfo("GetNextRow Queue is EMPTY");
  for (const std::vector<int32_t>& codes : config.stageRowConfig) {
    RowDescription row;
    if (ReadRow(codes, RowKind::Activity, row)) {
      blockGroupQueue.push_back(row);
    } else {
      LogError("a fixed row of the activity level can't lie on the board");
      // A drawn row takes the place of the bad one, so the number of fixed rows still matches the
      // level's list.
      EnqueueActivityRow(DrawAnyRow(random), special, random);
    }
  }
  // The queue was empty on entry, so this is both the number of fixed rows and the index of the
  // first generated one.
  int fixedRows = int(blockGroupQueue.size());
  // A group of 8 with 3 fixed rows gets 5 generated ones. More fixed rows than the group size are
  // all kept.
  int generatedRows = board.IsActivity() ? std::max(0, config.eachGroupRowNum - fixedRows) : rowsPerBatch;
  // At least one row is needed, because front() on an empty queue is undefined.
  if (fixedRows + generatedRows == 0) generatedRows = 1;
  for (const RowDescription& row : GetNextRows(board, generatedRows, random)) EnqueueActivityRow(row, special, random);
  ConvertBricksToActivitySpecialBrick(config, fixedRows, special, random);
  return blockGroupQueue.front();
}

void LevelDiff::DequeueRow() {
  if (!blockGroupQueue.empty()) blockGroupQueue.pop_front();
}

void LevelDiff::GetLoadedNextRow(std::span<const std::vector<int32_t>> queue, Random& random) {
  blockGroupQueue.clear();
  for (const std::vector<int32_t>& slots : queue) {
    RowDescription row;
    if (!ReadRow(slots, RowKind::Classic, row)) {
      LogError("a coming row of the saved game can't lie on the board");
      row = DrawAnyRow(random);
      row.Shuffle(random);
    }
    blockGroupQueue.push_back(row);
  }
}

std::vector<std::vector<int32_t>> LevelDiff::QueueToSave() const {
  std::vector<std::vector<int32_t>> queue;
  // Stores the slot values from front to back, the order in which GetLoadedNextRow puts them back.
  for (const RowDescription& row : blockGroupQueue) queue.emplace_back(row.begin(), row.end());
  return queue;
}

// The rank and the shift stay as they are.
void LevelDiff::ResetProgressInMemory() {
  blockGroupQueue.clear();
  usedBoostersCooldown.clear();
}

float LevelDiff::UsedBoostersFactor() const {
  static constexpr float factors[] = {0, 3, 5, 7, 8, 9};
  // The index is the number of entries still cooling down, whatever their counts: two give 5, and
  // five or more give 9.
  return factors[std::min(usedBoostersCooldown.size(), std::size(factors) - 1)];
}

TargetRange LevelDiff::GetTargetRange(const Board& board) const {
  // The arc tangent flattens out, so the centre climbs from -45 at score 0 towards about 18. At
  // score 10,000 it is atan(1) * 40 - 45, about -13.6, before boosters and shift.
  float base = std::atan(std::sqrt(float(board.currentScore)) / 100);
  float centre = base * 40 - 45 - UsedBoostersFactor() + float(shiftCoefficient);
  // The rank is halved as a whole number: level 4 with rank 1 gives sqrt(4 + 0) = 2, so the centre
  // above leads to a range of about -15.6 to -11.6.
  float spread = std::sqrt(float(board.currentLevel + shamanRank / 2));
  return {std::clamp(centre - spread, -200.f, 45.f), std::clamp(centre + spread, -200.f, 45.f)};
}

int32_t LevelDiff::GetTargetDifficulty(const Board& board, Random& random) {
  TargetRange range = GetTargetRange(board);
  float value = random.Range(range.lowest, range.highest);
  LogInfo("GetTargetDifficulty: min  : " + PlainNumber(range.lowest) + ", max : " + PlainNumber(range.highest) +
          ", random : " + PlainNumber(value) + ", shift by : " + std::to_string(shiftCoefficient));
  // Comes after the range has been worked out, so a fresh booster entry counts in full for this
  // batch.
  AdjustBoosterCooldown();
  return int32_t(value);
}

void LevelDiff::AdjustBoosterCooldown() {
  // Entries at 0 go before the rest are counted down. An entry of 5 is thus seen as 5, 4, 3, 2, 1
  // and 0, which makes six batches; counting first would cut one off.
  std::erase_if(usedBoostersCooldown, [](int32_t entry) { return entry <= 0; });
  for (int32_t& entry : usedBoostersCooldown) entry--;
}

std::span<const RowDescription> LevelDiff::GetNextRows(const Board& board, int howManyRows, Random& random) {
  batch_.clear();
  // Leaves before a target is drawn, so asking for no rows doesn't age the booster entries.
  if (howManyRows <= 0) return batch_;
  int32_t target = GetTargetDifficulty(board, random);
  if (matcher_.FindSequencewhichSatisfyTarget(BlockGroups, target, howManyRows, random)) {
    LogInfo("GetNextRows Target Weight : " + std::to_string(target) +
            ", found set weight : " + std::to_string(matcher_.sum));
    for (const LevelDiffItem* item : matcher_.output) {
      batch_.push_back(RowFromDigits(item->blockGroup));
      batch_.back().Shuffle(random);
    }
  } else {
    LogError("random algorithm is called due to the bug that happened in FindSequencewhichSatisfyTarget");
    for (int i = 0; i < howManyRows; i++) batch_.push_back(DrawAnyRow(random));
  }
  return batch_;
}

void LevelDiff::EnqueueActivityRow(RowDescription row, SpecialBrickConfig& special, Random& random) {
  for (int32_t& slot : row) {
    if (slot != 0) slot = special.ConvertABrickSkinAndColor(slot, random);
  }
  blockGroupQueue.push_back(row);
}

void LevelDiff::ConvertBricksToActivitySpecialBrick(const LevelConfig& config, int fixedRows,
                                                    SpecialBrickConfig& special, Random& random) {
  // The upper end of Range is left out, hence the + 1: a minimum of 1 and a maximum of 3 can give
  // 1, 2 or 3.
  int wanted = random.Range(config.minSpecialBrickNumEveryGroup, config.maxSpecialBrickNumEveryGroup + 1);
  // These point into the queue itself, so no row may be added or removed until the conversion is
  // done.
  std::vector<int32_t*> bricks;
  for (size_t i = fixedRows; i < blockGroupQueue.size(); i++) {
    for (int32_t& slot : blockGroupQueue[i]) {
      if (slot != 0) bricks.push_back(&slot);
    }
  }
  std::vector<int32_t*> chosen;
  for (int place : SpreadEvenly(int(bricks.size()), wanted, random)) chosen.push_back(bricks[place]);
  if (!chosen.empty()) special.ConvertBrickListFeature(chosen, random);
}

std::vector<int> SpreadEvenly(int candidates, int wanted, Random& random) {
  std::vector<int> chosen;
  if (wanted <= 0) return chosen;
  // Ten candidates and three wanted give steps of 3 and one draw from each of 0-2, 3-5 and 6-9.
  // The count is not exact: five candidates and three wanted give steps of 1 and all five places.
  // With no candidates the loop doesn't run.
  int step = std::max(1, candidates / wanted);
  for (int first = 0; first + step <= candidates; first += step) {
    bool last = first + 2 * step > candidates;  // takes in what is left over
    chosen.push_back(random.Range(first, last ? candidates : first + step));
  }
  return chosen;
}

}  // namespace tumbro
