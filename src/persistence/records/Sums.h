#pragma once
#include <algorithm>
#include <cstdint>

namespace tumbro {

// Whatever the player collects is counted up to here. Two such sums can be added without a thought.
constexpr int32_t mostOfAnything = 999'999'999;

// What is there stays, even if it is more than that.
inline void AddTo(int32_t& sum, int64_t more) {
  constexpr int64_t most = mostOfAnything;
  sum = int32_t(std::clamp(sum + more, std::min<int64_t>(sum, -most), std::max<int64_t>(sum, most)));
}

}  // namespace tumbro
