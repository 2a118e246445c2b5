/*
 * Chooses a list of entries whose sum comes close to the wanted average times the length. Entries
 * outside the tolerance are dropped first; then picks_ draws all but the last by chance and the
 * last by nearest fit. The lists of valid entries and of their values run in parallel, so a place
 * from picks_ is an index into both. The result is shuffled, averaged and logged.
 */
#include "engine/levels/DovrinDifficultySpecifier.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Random.h"

namespace tumbro {
namespace {

float ChanceByRoom(const SumPicks::Reach& reach, float) {
  // Neither a room nor a width of 0 rules an entry out, it just makes it unlikely: room 3 of width
  // 12 gives .25, room 0 of width 12 about .008.
  float room = reach.Room() == 0 ? .1f : float(reach.Room());
  return room / (reach.Width() == 0 ? 1000 : float(reach.Width()));
}

}  // namespace

bool DovrinDifficultySpecifier::FindSequencewhichSatisfyTarget(const std::vector<Entry>& input, int32_t targetAvg,
                                                               int32_t telorance, int outPutLength, Random& random) {
  output.clear();
  finalAvg = 0;
  std::vector<Entry> valid;
  std::vector<int32_t> values;
  for (const Entry& entry : input) {
    if (std::abs(entry.value - targetAvg) > telorance) continue;
    valid.push_back(entry);
    values.push_back(entry.value);
  }
  if (valid.empty() || outPutLength <= 0) {
    LogError("There is no output that can satisfy these conditions");
    return false;
  }
  picks_.Begin(values, targetAvg * outPutLength);
  int32_t lowest = outPutLength * picks_.smallest, highest = outPutLength * picks_.largest;
  if (picks_.target < lowest || picks_.target > highest) {
    LogError("In this target it is impossible to have the combination, the target is " + std::to_string(targetAvg) +
             " and the min and max permitted boundary is " + std::to_string(lowest) + " ," + std::to_string(highest));
    // With values 12 and 13, an average of 10 and two picks, 20 lies below the lowest sum of 24,
    // so the average becomes 12.
    targetAvg = std::clamp(targetAvg, picks_.smallest, picks_.largest);
  }
  // When this fails, output keeps the picks made so far and finalAvg stays 0.
  if (!PickAll(valid, targetAvg * outPutLength, outPutLength, random)) return false;
  Shuffle(random);
  finalAvg = float(picks_.sum) / float(outPutLength);
  Report();
  return true;
}

bool DovrinDifficultySpecifier::PickAll(const std::vector<Entry>& valid, int32_t lastTarget, int outPutLength,
                                        Random& random) {
  for (int picksLeft = outPutLength - 1; picksLeft > 0; picksLeft--) {
    auto place = picks_.Pick(picksLeft, random, ChanceByRoom);
    for (size_t i = 0; i <= place.value_or(valid.size() - 1); i++) LogInfo(std::to_string(picks_.Chances()[i]));
    if (!place) {
      LogError("this part of code must not be met ");
      return false;
    }
    output.push_back(valid[*place]);
  }
  // The picks before this one aim at the target given to Begin; the last aims at lastTarget, which
  // differs if the average was clamped.
  picks_.target = lastTarget;
  output.push_back(valid[picks_.PickNearest(random)]);
  return true;
}

void DovrinDifficultySpecifier::Shuffle(Random& random) {
  // Each place swaps with itself or a later one. Writing i + 1 on the left keeps an empty output
  // from wrapping below zero.
  for (size_t i = 0; i + 1 < output.size(); i++) {
    std::swap(output[i], output[size_t(random.Range(int(i), int(output.size())))]);
  }
}

void DovrinDifficultySpecifier::Report() const {
  std::string text;
  for (const Entry& entry : output) text += "( " + entry.name + ", " + std::to_string(entry.value) + " )      ";
  LogError(text + "   and the sum is   " + std::to_string(picks_.sum));
  LogError("Avg is " + std::to_string(finalAvg));
}

}  // namespace tumbro
