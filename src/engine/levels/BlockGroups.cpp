/*
 * Holds the shapes of new rows with their weights, and tells how often a brick is Blowing. Each
 * shape adds up to 8 cells when a 0 counts as one, and has at least one gap.
 */
#include "engine/levels/BlockGroups.h"

#include <algorithm>

namespace tumbro {

// Equal choices are settled by this order.
// clang-format off
constinit const std::array<LevelDiffItem, 29> BlockGroups = {{
    {10, "043"},       {4, "0223"},      {4, "0133"},      {3, "0124"},      {-3, "01132"},    {-6, "01114"},
    {-9, "011122"},    {-9, "011113"},   {-16, "0111112"}, {-22, "01111111"},
    {1, "0024"},       {2, "0033"},      {-5, "00123"},    {-6, "00114"},    {-11, "001122"},  {-11, "001113"},
    {-17, "0011112"},  {-23, "00111111"},
    {-9, "00023"},     {-10, "00014"},   {-14, "000122"},  {-14, "000113"},  {-20, "0001112"}, {-26, "00011111"},
    {-18, "00004"},    {-21, "000022"},  {-21, "000013"},  {-25, "0000112"}, {-30, "00001111"},
}};
// clang-format on

bool LevelDiffItem::IsDangerous() const {
  return blockGroup == "0133" || blockGroup == "043" || blockGroup == "0033";
}

int ProbabilityBlowingLevel(int level, int brickLength) {
  struct Levels {
    int last;
    std::array<int, 4> percentages;  // for lengths 1 to 4
  };
  // An entry holds from the level after the previous entry's last one up to its own: level 18 uses
  // the entry of 19, and 48 to 100 use the final one.
  static constexpr Levels table[] = {
      {1, {0, 0, 0, 0}},    {2, {6, 10, 0, 0}},  {3, {10, 10, 1, 1}}, {4, {12, 8, 2, 1}},  {5, {16, 7, 2, 1}},
      {6, {10, 8, 1, 1}},   {7, {8, 20, 2, 1}},  {8, {8, 8, 1, 1}},   {9, {4, 16, 3, 1}},  {10, {12, 4, 1, 1}},
      {11, {0, 2, 10, 10}}, {12, {5, 5, 5, 3}},  {13, {7, 3, 2, 5}},  {14, {0, 20, 0, 0}}, {15, {5, 0, 0, 0}},
      {16, {0, 5, 0, 20}},  {17, {5, 5, 0, 10}}, {19, {2, 2, 0, 0}},  {27, {2, 5, 0, 3}},  {35, {4, 5, 0, 3}},
      {45, {4, 2, 3, 3}},   {47, {0, 2, 3, 3}},  {100, {1, 2, 3, 3}},
  };
  // Keeps the search below inside the table, whose last entry ends at 100. Level 250 counts as
  // 100, and 0 as 1.
  level = std::clamp(level, 1, 100);
  const Levels* levels = table;
  while (level > levels->last) levels++;
  // The length has to be 1 to 4; the 0 of a gap would point before the array.
  return levels->percentages[brickLength - 1];
}

}  // namespace tumbro
