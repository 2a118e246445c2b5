#pragma once
#include <vector>

#include "platform/base/Geometry.h"

namespace tumbro {

// A curve without corners through some points, walked at an even pace.
class SoftPath {
 public:
  SoftPath() = default;
  explicit SoftPath(const std::vector<Vec2>& points);

  Vec2 At(float part) const;  // below 0 and above 1 it goes straight on
  float Length() const { return lengths_.empty() ? 0 : lengths_.back(); }

 private:
  std::vector<Vec2> samples_;
  std::vector<float> lengths_;  // from the start to each sample
};

}  // namespace tumbro
