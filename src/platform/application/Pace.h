#pragma once
#include <cmath>

namespace tumbro {

// The screen changes in even steps, but measured times tremble by a few milliseconds. Moving things by even steps is
// what looks smooth; what a step was too short or too long is owed to the next.
class Pace {
 public:
  explicit Pace(float framesPerSecond) : period_(1 / framesPerSecond) {}

  float Even(float measured) {
    float due = measured + owed_;
    float frames = std::round(due / period_);
    owed_ = due - frames * period_;
    if (frames >= 1 && frames <= 4 && std::abs(owed_) < period_ * .35f) return frames * period_;
    owed_ = 0;
    return measured;
  }

 private:
  float period_;
  float owed_ = 0;
};

}  // namespace tumbro
