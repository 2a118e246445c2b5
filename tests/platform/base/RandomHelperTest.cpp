/*
 * Checks drawing from a list and drawing stepped numbers, with a fixed seed so that each run draws
 * the same.
 */
#include "platform/base/RandomHelper.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

namespace tumbro {
namespace {

TEST(RandomHelper, DrawsWithAndWithoutReplacement) {
  const std::vector<int> sources{1, 2, 3, 4, 5};
  Random random(1);
  std::set<std::vector<int>> orders;
  for (int round = 0; round < 2000; ++round) {
    std::vector<int> all = RandomHelper::NotReplaced(sources, 5, random);
    orders.insert(all);
    std::sort(all.begin(), all.end());
    ASSERT_EQ(all, sources);
  }
  // Five things have 5! = 120 orders, and 2000 rounds leave each about 17 chances.
  EXPECT_EQ(orders.size(), 120) << "each order can come";
  EXPECT_EQ(RandomHelper::NotReplaced(sources, 2, random).size(), 2);
  // Asking for more than there is gives everything once.
  EXPECT_EQ(RandomHelper::NotReplaced(sources, 9, random).size(), 5);
  std::vector<int> many = RandomHelper::Replaced(sources, 100, random);
  EXPECT_EQ(many.size(), 100);
  EXPECT_EQ(std::set(many.begin(), many.end()).size(), 5);
}

TEST(RandomHelper, RoundNumbersStayBelowTheEnd) {
  Random random(1);
  std::set<int> drawn;
  for (int i = 0; i < 200; ++i) drawn.insert(RandomHelper::RandomRoundNumbers(30, 65, 10, random));
  // Steps of 10 from 30: the next after 60 would be 70, beyond 65.
  EXPECT_EQ(drawn, (std::set{30, 40, 50, 60}));
}

}  // namespace
}  // namespace tumbro
