// Picks templates at random so that their weights add up to about a target.
#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/levels/BlockGroups.h"
#include "engine/levels/SumPicks.h"

namespace tumbro {

class Random;

// Works in its own lists: use the same one again and again.
class NewAlgorithmTargetMatcher {
 public:
  std::vector<const LevelDiffItem*> output;  // hard rows apart from each other as far as they can be
  int32_t sum = 0;                           // of the output's weights

  // A target out of reach is moved to where it can be met. False when chance leads nowhere.
  bool FindSequencewhichSatisfyTarget(std::span<const LevelDiffItem> input, int32_t target, int outPutLength, Random&);

 private:
  void ShuffleOutput(Random&);

  SumPicks picks_;
  std::vector<int32_t> weights_;
};

}  // namespace tumbro
