/*
 * Lays a curve through the points as a chain of short straight pieces and sums their lengths, so
 * that At can find a place by the distance walked.
 */
#include "platform/motion/SoftPath.h"

namespace tumbro {
namespace {

constexpr int samplesPerStretch = 16;

// The Catmull-Rom curve from b to c; a and d are the points before and after.
Vec2 Between(Vec2 a, Vec2 b, Vec2 c, Vec2 d, float t) {
  Vec2 bend = a * 2 - b * 5 + c * 4 - d;
  Vec2 twist = b * 3 - a - c * 3 + d;
  return (b * 2 + (c - a) * t + bend * (t * t) + twist * (t * t * t)) / 2;
}

}  // namespace

SoftPath::SoftPath(const std::vector<Vec2>& points) {
  if (points.empty()) return;
  // The first and last points also serve as the neighbours the curve lacks at its ends.
  auto point = [&](int i) { return points[std::clamp(i, 0, int(points.size()) - 1)]; };
  samples_.push_back(points.front());
  for (int i = 0; i + 1 < int(points.size()); ++i) {
    for (int step = 1; step <= samplesPerStretch; ++step) {
      float t = float(step) / samplesPerStretch;
      samples_.push_back(Between(point(i - 1), point(i), point(i + 1), point(i + 2), t));
    }
  }
  lengths_.push_back(0);
  for (size_t i = 1; i < samples_.size(); ++i) {
    lengths_.push_back(lengths_.back() + (samples_[i] - samples_[i - 1]).Length());
  }
}

Vec2 SoftPath::At(float part) const {
  if (Length() == 0) return samples_.empty() ? Vec2{} : samples_.back();
  float way = part * Length();
  // Leaving out both ends keeps `next` between 1 and the last sample, so a `way` below 0 or past
  // the end falls into the first or last piece and carries on along it.
  size_t next = std::upper_bound(lengths_.begin() + 1, lengths_.end() - 1, way) - lengths_.begin();
  float stretch = lengths_[next] - lengths_[next - 1];
  float rest = stretch > 0 ? (way - lengths_[next - 1]) / stretch : 1;
  return Mix(samples_[next - 1], samples_[next], rest);
}

}  // namespace tumbro
