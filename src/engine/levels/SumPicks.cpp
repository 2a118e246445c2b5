/*
 * Draws numbers at random, weighted by how well the rest can still reach the target. Begin comes
 * first and keeps only a view, so the numbers must outlive the picks; Pick and PickNearest then
 * add to the same sum.
 */
#include "engine/levels/SumPicks.h"

#include <algorithm>
#include <cstdlib>

#include "platform/base/Random.h"

namespace tumbro {

float SumPicks::Freely(const Reach& reach, float) {
  int32_t room = reach.Room();
  // A reach from -3 to 5 has room 3 and width 8, so .375. At the very end of the reach the room is
  // 0, and .5 keeps the number possible.
  return (room == 0 ? .5f : float(room)) / float(std::max(reach.Width(), 1));
}

void SumPicks::Begin(std::span<const int32_t> numbers, int32_t wanted) {
  numbers_ = numbers;
  target = wanted;
  sum = 0;
  auto [least, most] = std::minmax_element(numbers.begin(), numbers.end());
  smallest = *least;
  largest = *most;
}

std::optional<size_t> SumPicks::Pick(int picksLeft, Random& random, Chance chance) {
  chances_.clear();
  float total = 0;
  for (int32_t number : numbers_) {
    int32_t distance = sum + number - target;
    Reach reach{distance + picksLeft * smallest, distance + picksLeft * largest};
    if (reach.lowest <= 0 && reach.highest >= 0) total += chance(reach, total);
    chances_.push_back(total);
  }
  float draw = random.Range(0.f, total);
  // A number that can't lead to the target repeats the total before it, so it is never the first
  // above the draw. When none can, total and draw are 0 and nothing is found.
  auto chosen = std::find_if(chances_.begin(), chances_.end(), [&](float each) { return each > draw; });
  if (chosen == chances_.end()) return {};
  size_t place = size_t(chosen - chances_.begin());
  sum += numbers_[place];
  return place;
}

size_t SumPicks::PickNearest(Random& random) {
  nearest_.clear();
  int32_t best = INT32_MAX;
  for (size_t i = 0; i < numbers_.size(); i++) {
    int32_t distance = std::abs(sum + numbers_[i] - target);
    if (distance > best) continue;
    // A closer number drops the ties so far; equal ones stay and share the draw.
    if (distance < best) nearest_.clear();
    best = distance;
    nearest_.push_back(i);
  }
  size_t place = random.Pick(nearest_);
  sum += numbers_[place];
  return place;
}

}  // namespace tumbro
