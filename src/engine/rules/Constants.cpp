/*
 * Looks up experience by rank in a table that must stay sorted: the first fit wins, so rank 2
 * gives 6.
 */
#include "engine/rules/Constants.h"

namespace tumbro::Constants {

int XpRankMapping(int rank) {
  struct Step {
    int upToRank, experience;
  };
  static constexpr Step steps[] = {{0, 0}, {1, 4}, {3, 6}, {4, 8}, {5, 10}, {8, 12}, {9, 18}, {10, 20}, {45, 30}};
  for (const Step& step : steps) {
    if (rank <= step.upToRank) return step.experience;
  }
  return 40;
}

}  // namespace tumbro::Constants
