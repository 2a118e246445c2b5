#include "engine/levels/TargetMatcher.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <string>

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
    if (dangerous == 0 || dangerous > 4) continue;
    batchesWithDanger++;
    EXPECT_EQ(order.find("!!"), std::string::npos) << order;
    EXPECT_EQ(order[0], '!') << order;
  }
  EXPECT_GT(batchesWithDanger, 50);
}

}  // namespace
}  // namespace tumbro
