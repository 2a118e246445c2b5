#include "engine/levels/TargetMatcher.h"

#include <algorithm>
#include <cstdlib>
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
  return target < lowest ? lowest + 1 : highest - 10;
}

}  // namespace

bool NewAlgorithmTargetMatcher::FindSequencewhichSatisfyTarget(std::span<const LevelDiffItem> input, int32_t target,
                                                               int outPutLength, Random& random) {
  output.clear();
  sum = 0;
  if (outPutLength <= 0) return true;

  auto [lightest, heaviest] = std::minmax_element(input.begin(), input.end(), [](const auto& one, const auto& other) {
    return one.difficultyWeight < other.difficultyWeight;
  });
  min_ = lightest->difficultyWeight;
  max_ = heaviest->difficultyWeight;
  target = MoveIntoReach(target, outPutLength * min_, outPutLength * max_);

  for (int pick = 0; pick < outPutLength - 1; pick++) {
    const LevelDiffItem* item = PickWeighted(input, target, outPutLength - pick - 1, random);
    if (!item) {
      LogError("this part of code must not be met in  " + std::to_string(pick) + "  " + std::to_string(target));
      return false;
    }
    Append(item);
  }
  Append(PickNearest(input, target, random));
  ShuffleOutput(random);
  return true;
}

// The chance of an item is the greater the more freely the picks after it can still reach the target.
const LevelDiffItem* NewAlgorithmTargetMatcher::PickWeighted(std::span<const LevelDiffItem> input, int32_t target,
                                                             int picksLeft, Random& random) {
  chances_.clear();
  float total = 0;
  for (const LevelDiffItem& item : input) {
    int32_t distance = sum + item.difficultyWeight - target;
    int32_t lowest = distance + picksLeft * min_;
    int32_t highest = distance + picksLeft * max_;
    if (lowest <= 0 && highest >= 0) {
      int32_t room = std::min(-lowest, highest);
      total += (room == 0 ? .5f : float(room)) / float(highest - lowest);
    }
    chances_.push_back(total);
  }
  float draw = random.Range(0.f, total);
  auto chosen = std::find_if(chances_.begin(), chances_.end(), [&](float chance) { return chance > draw; });
  return chosen == chances_.end() ? nullptr : &input[chosen - chances_.begin()];
}

const LevelDiffItem* NewAlgorithmTargetMatcher::PickNearest(std::span<const LevelDiffItem> input, int32_t target,
                                                            Random& random) {
  nearest_.clear();
  int32_t best = INT32_MAX;
  for (const LevelDiffItem& item : input) {
    int32_t distance = std::abs(sum + item.difficultyWeight - target);
    if (distance > best) continue;
    if (distance < best) nearest_.clear();
    best = distance;
    nearest_.push_back(&item);
  }
  return random.Pick(nearest_);
}

void NewAlgorithmTargetMatcher::Append(const LevelDiffItem* item) {
  output.push_back(item);
  sum += item->difficultyWeight;
}

// Dangerous rows and others take turns for as long as there are both.
void NewAlgorithmTargetMatcher::ShuffleOutput(Random& random) {
  bool dangerousWanted = true;
  for (size_t i = 0; i + 1 < output.size(); i++) {
    auto place = output.begin() + i;
    auto found = std::find_if(place, output.end(),
                              [&](const LevelDiffItem* item) { return item->IsDangerous() == dangerousWanted; });
    if (found == output.end()) found = output.begin() + random.Range(int(i), int(output.size()));
    std::iter_swap(place, found);
    dangerousWanted = !(*place)->IsDangerous();
  }
}

}  // namespace tumbro
