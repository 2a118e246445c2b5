/*
 * Writes out what the two pickers give over many draws. ReportTemplates has the matcher choose
 * batches of shapes for one target; ReportCombinations goes through a range of targets and builds
 * sums with SumPicks, by chance for all numbers but the last and by nearest fit for that one. Both
 * draw from the caller's Random, so its state decides the report.
 */
#include "engine/levels/DifficultyReports.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <ostream>
#include <string>

#include "engine/levels/TargetMatcher.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"

namespace tumbro {
namespace {

// In the order of `BlockGroups`.
constexpr std::array<int32_t, 29> trialWeights = {10,  8,   6,   4, 2, -5, -10, -15, -20, -30, 7,   5,   3,   -4, -8,
                                                  -13, -15, -27, 3, 1, -5, -12, -18, -24, -10, -14, -16, -18, -20};

// The first that can be chosen has the small chance that elsewhere belongs to what leaves no room.
float Chance(const SumPicks::Reach& reach, float before) {
  // The width counts as at least 1, so a width of 0 can't divide by zero. With a width of 10 and
  // nothing before it, the chance is .5 / 10 = .05.
  return (before == 0 ? .5f : float(reach.Room())) / float(std::max(reach.Width(), 1));
}

// One line of numbers and their sum.
void WriteSum(std::ostream& out, SumPicks& picks, std::span<const int32_t> weights, int numberOfSequence, int run,
              Random& random) {
  // Pick is told how many numbers still follow: for four numbers it gets 3, 2 and 1, and
  // PickNearest makes the fourth.
  for (int pick = 0; pick < numberOfSequence - 1; pick++) {
    auto place = picks.Pick(numberOfSequence - pick - 1, random, Chance);
    if (!place) {
      LogError("this part of code must not be met in  " + std::to_string(pick) + "  " + std::to_string(run) + "  " +
               std::to_string(picks.target) + " " + std::to_string(picks.sum));
    }
    out << (place ? weights[*place] : -1) << ", ";
  }
  out << weights[picks.PickNearest(random)] << ", ";
  out << "             ------> " << picks.sum << "\n\n";
}

}  // namespace

void ReportTemplates(std::ostream& out, int32_t target, Random& random) {
  constexpr int batches = 100, rows = 10;
  auto groups = BlockGroups;
  // Weights go to shapes by position, so a change in the order of BlockGroups needs the same
  // change in trialWeights.
  for (size_t i = 0; i < groups.size(); i++) groups[i].difficultyWeight = trialWeights[i];
  NewAlgorithmTargetMatcher matcher;
  for (int batch = 0; batch < batches; batch++) {
    if (!matcher.FindSequencewhichSatisfyTarget(groups, target, rows, random)) {
      LogError("error");
      continue;
    }
    out << "No.  " << batch << "\n\n";
    for (const LevelDiffItem* item : matcher.output) out << item->blockGroup << '\n';
    out << "---------------------------------------\n                      sum=" << matcher.sum << "\n\n\n";
  }
}

int32_t ReportCombinations(std::ostream& out, std::span<const int32_t> weights, int numberOfSequence, Random& random) {
  constexpr int32_t first = -305, last = 102;
  constexpr int runs = 50;
  int32_t farthest = 0;
  SumPicks picks;
  for (int32_t target = first; target <= last; target++) {
    out << "\n----------------------------------------------------\nThe target is " << target << '\n';
    picks.Begin(weights, target);
    // Three weights between -5 and 4 can reach -15 to 12. A target outside such bounds is skipped
    // and doesn't count towards the greatest distance.
    if (numberOfSequence * picks.largest < target || target < numberOfSequence * picks.smallest) {
      out << "In this target it is impossible to have the combination \n";
      continue;
    }
    for (int run = 0; run < runs; run++) {
      // Begin is called once a target, not once a run, so the sum of the run before must be
      // cleared here.
      picks.sum = 0;
      WriteSum(out, picks, weights, numberOfSequence, run, random);
      farthest = std::max(farthest, std::abs(target - picks.sum));
    }
    out << '\n';
  }
  return farthest;
}

}  // namespace tumbro
