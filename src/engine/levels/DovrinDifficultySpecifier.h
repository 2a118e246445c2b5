// A prototype for longer roads: picks named values whose average comes close to one that was asked for.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/levels/SumPicks.h"

namespace tumbro {

class DovrinDifficultySpecifier {
 public:
  struct Entry {
    std::string name;
    int32_t value;
  };

  std::vector<Entry> output;
  float finalAvg = 0;

  // Only entries within the tolerance count. False when no such road is found. The log tells every step.
  bool FindSequencewhichSatisfyTarget(const std::vector<Entry>& input, int32_t targetAvg, int32_t telorance,
                                      int outPutLength, Random&);

 private:
  bool PickAll(const std::vector<Entry>& valid, int32_t lastTarget, int outPutLength, Random&);
  void Shuffle(Random&);
  void Report() const;

  SumPicks picks_;
};

}  // namespace tumbro
