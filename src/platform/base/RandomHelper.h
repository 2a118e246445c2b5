// Draws several things from a list, and round numbers. One thing alone: `Random::Pick`.
#pragma once
#include <utility>
#include <vector>

#include "platform/base/Random.h"

namespace tumbro::RandomHelper {

// It leaves the list, which loses its order.
template <class T>
T TakeOne(std::vector<T>& sources, Random& random) {
  std::swap(random.Pick(sources), sources.back());
  T taken = std::move(sources.back());
  sources.pop_back();
  return taken;
}

// One of `startNumber`, `startNumber` + `interval` and so on, up to `endNumber` at most.
inline int RandomRoundNumbers(int startNumber, int endNumber, int interval, Random& random) {
  return startNumber + interval * random.Below((endNumber - startNumber) / interval + 1);
}

// Each thing may come several times.
template <class T>
std::vector<T> Replaced(const std::vector<T>& sources, int count, Random& random) {
  std::vector<T> drawn;
  while (!sources.empty() && int(drawn.size()) < count) drawn.push_back(random.Pick(sources));
  return drawn;
}

// Each thing comes once at most: all of them when there aren't enough.
template <class T>
std::vector<T> NotReplaced(std::vector<T> sources, int count, Random& random) {
  std::vector<T> drawn;
  while (!sources.empty() && int(drawn.size()) < count) drawn.push_back(TakeOne(sources, random));
  return drawn;
}

}  // namespace tumbro::RandomHelper
