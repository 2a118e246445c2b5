/*
 * Keeps a finger's place at the end of each of the last frames, five at most, and judges a flick
 * by the steps between them.
 */
#include "shell/home/FlickSpeed.h"

#include <cmath>

namespace tumbro {

void FlickSpeed::Record(float x, float frames) {
  constexpr size_t most = 5;
  // Within one frame the newest place is overwritten, so steps compare frames and not calls.
  if (!wholeFrames_.Begins(frames) && !places_.empty()) {
    places_.back() = x;
    return;
  }
  if (places_.size() == most) places_.pop_front();
  places_.push_back(x);
}

int FlickSpeed::Verdict(float x, int screenWidth) {
  if (places_.empty()) return 0;
  Record(x);
  float greatest = places_[1] - places_[0];
  for (size_t i = 2; i < places_.size(); ++i) {
    float step = places_[i] - places_[i - 1];
    // Steps of 4, 9, -2, -3 give 4, 9, 0, -3: just the movement after the turn counts.
    if (step * greatest < 0) {
      greatest = 0;  // it has turned back
    } else if (std::abs(step) > std::abs(greatest)) {
      greatest = step;
    }
  }
  places_.clear();
  float threshold = .12f * float(screenWidth) / 1000;
  return greatest > threshold ? 1 : greatest < -threshold ? -1 : 0;
}

}  // namespace tumbro
