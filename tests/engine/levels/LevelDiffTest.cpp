/*
 * Checks how the difficulty aimed for is worked out and how rows are queued, saved and restored.
 * LevelDiff keeps a queue of rows: asking for the next row fills the queue when it is empty but
 * doesn't take the row, which DequeueRow does. Booster uses are noted in the same object and ease
 * the batches generated afterwards. Activity rows go through the same queue, with fixed rows first
 * and special bricks spread over the group.
 */
#include "engine/levels/LevelDiff.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace tumbro {
namespace {

// The last digit of a code is the brick's length, and a gap, whose last digit is 0, takes one
// column. So {4, 0, 3} is 4 + 1 + 3 = 8, a full row.
int Columns(const RowDescription& row) {
  int columns = 0;
  for (int32_t slot : row) columns += std::max(1, slot % 10);
  return columns;
}

TEST(LevelDiff, TargetFollowsScoreLevelRankBoostersAndServer) {
  struct Case {
    int score, level, rank, boosters, shift;
    float lowest, highest;
  };
  // Five uses lower the range by 9, from -16.2298 to -25.2298, and eight lower it no further. The
  // last two rows show the limits: a shift of -200 on -46 would give -246 but stops at -200, and a
  // shift of 100 would give 54 but stops at 45.
  const Case cases[] = {
      {0, 1, 1, 0, 0, -46, -44},
      {10000, 5, 4, 0, 0, -16.2298f, -10.9383f},
      {10000, 5, 4, 5, 0, -25.2298f, -19.9383f},
      {10000, 5, 4, 8, 0, -25.2298f, -19.9383f},
      {0, 1, 1, 0, -200, -200, -200},
      {0, 1, 1, 0, 100, 45, 45},
  };
  for (const Case& one : cases) {
    Board board;
    board.currentScore = one.score;
    board.currentLevel = one.level;
    LevelDiff levelDiff;
    levelDiff.shamanRank = one.rank;
    levelDiff.shiftCoefficient = one.shift;
    for (int i = 0; i < one.boosters; i++) levelDiff.NoteBoosterUse();
    TargetRange range = levelDiff.GetTargetRange(board);
    EXPECT_NEAR(range.lowest, one.lowest, .001);
    EXPECT_NEAR(range.highest, one.highest, .001);
  }
}

TEST(LevelDiff, BoosterEasesTheNextSixBatches) {
  Board board;
  Random random(1);
  LevelDiff levelDiff;
  levelDiff.NoteBoosterUse();
  int easier = 0;
  for (int batch = 0; batch < 10; batch++) {
    // The factor is read before the batch is drawn, since drawing moves the cooldown on. Six of
    // the ten readings are above zero and the other four are not.
    easier += levelDiff.UsedBoostersFactor() > 0;
    levelDiff.GetTargetDifficulty(board, random);
  }
  EXPECT_EQ(easier, 6);
}

TEST(LevelDiff, RowInFrontStaysUntilItIsTaken) {
  Board board;
  Random random(1);
  LevelDiff levelDiff;
  RowDescription first = levelDiff.GetNextRow(board, random);
  EXPECT_EQ(levelDiff.GetNextRow(board, random), first);
  EXPECT_EQ(levelDiff.blockGroupQueue.size(), 10u);
  for (int i = 0; i < 10; i++) levelDiff.DequeueRow();
  // An eleventh call on a queue of ten must be harmless, and the next request must fill the queue
  // again.
  levelDiff.DequeueRow();
  EXPECT_EQ(Columns(levelDiff.GetNextRow(board, random)), 8);
}

TEST(LevelDiff, SavedRowsComeBackAndBadOnesAreReplaced) {
  Random random(1);
  LevelDiff levelDiff;
  std::vector<std::vector<int32_t>> saved = {{4, 0, 3}, {0, 0, 0, 0, 2, 2}};
  levelDiff.GetLoadedNextRow(saved, random);
  EXPECT_EQ(levelDiff.QueueToSave(), saved);

  // Each row after the first is bad in its own way: nine columns, a brick of length 5, a negative
  // code, no codes, and 50 gaps. {5, 3} adds up to 8, so checking the width alone would let it
  // through.
  saved = {{4, 0, 3}, {4, 4, 1}, {5, 3}, {-1, 4, 3}, {}, std::vector<int32_t>(50)};
  levelDiff.GetLoadedNextRow(saved, random);
  // Bad rows are replaced where they stand and not dropped, so the number and order of rows are
  // kept.
  ASSERT_EQ(levelDiff.blockGroupQueue.size(), saved.size());
  EXPECT_EQ(levelDiff.QueueToSave()[0], saved[0]);
  for (const RowDescription& row : levelDiff.blockGroupQueue) EXPECT_EQ(Columns(row), 8);
}

// Changes the codes in place through the pointers it is given, which lead into the generated rows.
// The test below can then count the bricks that were handed over.
class MarkFrozen : public SpecialBrickConfig {
  void ConvertBrickListFeature(std::span<int32_t* const> codes, Random&) override {
    for (int32_t* code : codes) *code += 2 * activityFeatureUnit;
  }
};

TEST(LevelDiff, ActivityGroupsBeginWithTheirFixedRows) {
  Board board;
  board.Reset(GameModeEnum::Activity);
  Random random(1);
  LevelDiff levelDiff;
  MarkFrozen special;
  // The first fixed row is valid, 4 + 1 + 3 = 8 columns, and must come through unchanged. {9999}
  // isn't, and has to be replaced. With the minimum and maximum both 1, exactly one brick of the
  // group is made special.
  LevelConfig config = {.stageRowConfig = {{3214, 0, 213}, {9999}},
                        .eachGroupRowNum = 6,
                        .minSpecialBrickNumEveryGroup = 1,
                        .maxSpecialBrickNumEveryGroup = 1};
  levelDiff.GetNextActivityRow(board, config, special, random);

  std::vector<std::vector<int32_t>> rows = levelDiff.QueueToSave();
  ASSERT_EQ(rows.size(), 6u);
  EXPECT_EQ(rows[0], config.stageRowConfig[0]);
  int frozen = 0;
  for (const RowDescription& row : levelDiff.blockGroupQueue) {
    EXPECT_EQ(Columns(row), 8);
    RowDescription read;
    // Whatever is queued must be readable again under the activity rules, or a saved game could
    // not restore it.
    EXPECT_TRUE(ReadRow({row.begin(), row.end()}, RowKind::Activity, read));
    for (int32_t code : row) frozen += ActivityBrickCode(code).FeatureType() == BrickThemeTypeEnum::Frozen;
  }
  EXPECT_EQ(frozen, 1);
}

TEST(LevelDiff, ActivityWithoutAnyRowsStillGetsOne) {
  Board board;
  board.Reset(GameModeEnum::Activity);
  Random random(1);
  LevelDiff levelDiff;
  SpecialBrickConfig special;
  // A group size of zero still has to produce a row, because the caller needs one to show.
  EXPECT_EQ(Columns(levelDiff.GetNextActivityRow(board, {.eachGroupRowNum = 0}, special, random)), 8);
  EXPECT_EQ(levelDiff.blockGroupQueue.size(), 1u);
}

TEST(LevelDiff, SpecialBricksSpreadEvenly) {
  struct Case {
    int candidates, wanted;
    std::vector<int> windows;  // where each one's places begin, and the end
  };
  // Place i is drawn from a window that begins at i * candidates / wanted, rounded down: for 10
  // and 3 these are 0, 3 and 6. Wanting 8 of 3 gives each of the three once.
  const Case cases[] = {{10, 3, {0, 3, 6, 10}}, {10, 0, {0}},   {0, 3, {0}},
                        {5, 2, {0, 2, 5}},      {7, 1, {0, 7}}, {3, 8, {0, 1, 2, 3}}};
  Random random(1);
  for (const Case& one : cases) {
    // The place within a window is random, so one draw would prove little.
    for (int again = 0; again < 20; again++) {
      std::vector<int> chosen = SpreadEvenly(one.candidates, one.wanted, random);
      ASSERT_EQ(chosen.size(), one.windows.size() - 1) << one.candidates << " / " << one.wanted;
      for (size_t i = 0; i < chosen.size(); i++) {
        EXPECT_GE(chosen[i], one.windows[i]);
        EXPECT_LT(chosen[i], one.windows[i + 1]);
      }
    }
  }
  // Wanting 8 of 15 yields all 15, so a caller can't take the wanted number as an upper bound.
  EXPECT_EQ(SpreadEvenly(15, 8, random).size(), 15u);
}

}  // namespace
}  // namespace tumbro
