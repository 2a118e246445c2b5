/*
 * Draws batches of rows and series of entries from weighted lists and checks how near the result
 * comes to the number asked for. The row tests feed the whole BlockGroups table to the matcher,
 * then read its output and sum, which hold the result of the latest call. Each generator is seeded
 * with 1, so a failure repeats, though a changed order of draws in the engine may give other
 * batches.
 */
#include "engine/levels/TargetMatcher.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <sstream>
#include <string>

#include "engine/levels/DifficultyReports.h"
#include "engine/levels/DovrinDifficultySpecifier.h"
#include "platform/base/Random.h"

namespace tumbro {
namespace {

int WeightOf(const std::vector<const LevelDiffItem*>& items) {
  int weight = 0;
  for (const LevelDiffItem* item : items) weight += item->difficultyWeight;
  return weight;
}

TEST(BlockGroups, EveryRowFillsTheBoardsWidth) {
  for (const LevelDiffItem& item : BlockGroups) {
    int cells = 0;
    // A digit counts for its own value and '0' still takes one cell, so "3022" gives 3 + 1 + 2 + 2
    // = 8.
    for (char slot : item.blockGroup) cells += std::max(1, slot - '0');
    EXPECT_EQ(cells, 8) << item.blockGroup;
  }
}

TEST(TargetMatcher, BatchesWeighAboutWhatWasAsked) {
  Random random(1);
  NewAlgorithmTargetMatcher matcher;
  for (int target = -200; target <= 45; target++) {
    ASSERT_TRUE(matcher.FindSequencewhichSatisfyTarget(BlockGroups, target, 10, random));
    EXPECT_EQ(matcher.output.size(), 10u);
    EXPECT_EQ(matcher.sum, WeightOf(matcher.output));
    EXPECT_LE(std::abs(matcher.sum - target), 4) << target;
  }
}

TEST(TargetMatcher, TargetsOutOfReachMoveIntoIt) {
  struct Case {
    int target, rows, weight;
  };
  // One row of weight 10 can be met exactly, but 11 comes back as 1, not as 10. Below the range
  // the lowest row is taken: -31 gives -30, and two rows give -60. Zero rows succeed with weight
  // 0.
  const Case cases[] = {{10, 1, 10}, {11, 1, 1}, {-31, 1, -30}, {-1000, 2, -60}, {0, 0, 0}};
  Random random(1);
  NewAlgorithmTargetMatcher matcher;
  for (const Case& one : cases) {
    ASSERT_TRUE(matcher.FindSequencewhichSatisfyTarget(BlockGroups, one.target, one.rows, random));
    EXPECT_EQ(int(matcher.output.size()), one.rows);
    EXPECT_NEAR(matcher.sum, one.weight, one.rows > 1 ? 1 : 0) << one.target;
  }
}

TEST(TargetMatcher, DangerousRowsStandApart) {
  Random random(1);
  NewAlgorithmTargetMatcher matcher;
  int batchesWithDanger = 0;
  for (int batch = 0; batch < 200; batch++) {
    ASSERT_TRUE(matcher.FindSequencewhichSatisfyTarget(BlockGroups, 0, 10, random));
    std::string order;
    for (const LevelDiffItem* item : matcher.output) order += item->IsDangerous() ? '!' : '.';
    int dangerous = int(std::count(order.begin(), order.end(), '!'));
    // The spacing rule is checked for one to four dangerous rows in ten. A batch such as
    // "!..!..!..." passes: one stands first and no two touch.
    if (dangerous == 0 || dangerous > 4) continue;
    batchesWithDanger++;
    EXPECT_EQ(order.find("!!"), std::string::npos) << order;
    EXPECT_EQ(order[0], '!') << order;
  }
  EXPECT_GT(batchesWithDanger, 50);
}

TEST(DifficultyReports, EverySumIsNearItsTarget) {
  Random random(1);
  std::ostringstream report;
  std::vector<int32_t> weights;
  for (const LevelDiffItem& item : BlockGroups) weights.push_back(item.difficultyWeight);
  EXPECT_LE(ReportCombinations(report, weights, 10, random), 4);
  std::string text = report.str();
  // Ten rows of -30 reach -300, so -301 is the first target below the range. At the other end 100
  // leaves only ten rows of 10.
  EXPECT_NE(text.find("The target is -301\nIn this target it is impossible to have the combination \n"), text.npos);
  EXPECT_NE(text.find("The target is 100\n10, 10, 10, 10, 10, 10, 10, 10, 10, 10,              ------> 100\n\n"),
            text.npos);
}

TEST(DifficultyReports, RoadsKeepToTheirAverage) {
  Random random(1);
  DovrinDifficultySpecifier road;
  const std::vector<DovrinDifficultySpecifier::Entry> floors = {
      {"Floor1", 1}, {"Floor2", 5}, {"Floor3", 3}, {"Floor4", 9}};
  ASSERT_TRUE(road.FindSequencewhichSatisfyTarget(floors, 3, 2, 4, random));
  EXPECT_EQ(road.output.size(), 4u);
  // Four entries averaging 3 within .5 add up to between 10 and 14.
  EXPECT_NEAR(road.finalAvg, 3, .5f);
  EXPECT_FALSE(road.FindSequencewhichSatisfyTarget(floors, 20, 2, 4, random)) << "nothing is within the tolerance";
  // An empty series is refused here, while the row matcher accepts zero rows.
  EXPECT_FALSE(road.FindSequencewhichSatisfyTarget(floors, 7, 2, 0, random));
}

}  // namespace
}  // namespace tumbro
