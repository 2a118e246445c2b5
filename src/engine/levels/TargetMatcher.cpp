/*
 * Chooses a given count of items, repeats allowed, whose weights add up to about a target, then
 * mixes dangerous and other ones. All picks but the last are drawn by chance within reach of the
 * target, and the last takes the nearest sum. The output points into the input, which must outlive
 * it.
 */
#include "engine/levels/TargetMatcher.h"

#include <algorithm>
#include <string>
#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Random.h"

namespace tumbro {
namespace {

int32_t MoveIntoReach(int32_t target, int32_t lowest, int32_t highest) {
  if (target >= lowest && target <= highest) return target;
  LogInfo("In this target it is impossible to have the combination, the target is " + std::to_string(target) +
          " and the min and max permitted boundary is " + std::to_string(lowest) + " ," + std::to_string(highest));
  // In a range of 10 to 50, target 5 becomes 11 and target 60 becomes 40.
  return target < lowest ? lowest + 1 : highest - 10;
}

}  // namespace

bool NewAlgorithmTargetMatcher::FindSequencewhichSatisfyTarget(std::span<const LevelDiffItem> input, int32_t target,
                                                               int outPutLength, Random& random) {
  output.clear();
  sum = 0;
  if (outPutLength <= 0) return true;

  weights_.clear();
  for (const LevelDiffItem& item : input) weights_.push_back(item.difficultyWeight);
  picks_.Begin(weights_, target);
  // Comes after Begin, which finds the smallest and largest weight. Five picks of weights 1 to 9
  // can reach 5 to 45.
  picks_.target = MoveIntoReach(target, outPutLength * picks_.smallest, outPutLength * picks_.largest);

  for (int pick = 0; pick < outPutLength - 1; pick++) {
    // The count includes the final nearest pick: for four items it is 3, 2, then 1.
    auto place = picks_.Pick(outPutLength - pick - 1, random);
    if (!place) {
      LogError("this part of code must not be met in  " + std::to_string(pick) + "  " + std::to_string(picks_.target));
      return false;
    }
    output.push_back(&input[*place]);
  }
  output.push_back(&input[picks_.PickNearest(random)]);
  sum = picks_.sum;
  ShuffleOutput(random);
  return true;
}

// Dangerous rows and others take turns for as long as there are both.
void NewAlgorithmTargetMatcher::ShuffleOutput(Random& random) {
  bool dangerousWanted = true;
  for (size_t i = 0; i + 1 < output.size(); i++) {
    auto place = output.begin() + i;
    auto found = std::find_if(place, output.end(),
                              [&](const LevelDiffItem* item) { return item->IsDangerous() == dangerousWanted; });
    // The wanted kind has run out, so chance orders the rest.
    if (found == output.end()) found = output.begin() + random.Range(int(i), int(output.size()));
    std::iter_swap(place, found);
    // Goes by the item really placed, which may not be of the wanted kind.
    dangerousWanted = !(*place)->IsDangerous();
  }
}

}  // namespace tumbro
