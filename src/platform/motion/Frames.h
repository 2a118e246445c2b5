// For motion whose numbers count by the frame, sixty a second: it is the same however many the display shows.
#pragma once
#include <algorithm>
#include <cmath>

namespace tumbro {

// Never none, so that what went by in them can be divided among them.
inline float FramesIn(float seconds) {
  return std::max(seconds * 60, .01f);
}

// Of a way of which each frame goes `share` of what is left.
inline float ShareGone(float share, float frames) {
  return 1 - std::pow(1 - share, frames);
}

// Gathers shorter frames until they make a whole one.
class WholeFrames {
 public:
  bool Begins(float frames) {
    constexpr float hair = .01f;
    bool next = gathered_ + frames > 1 + hair;
    gathered_ = next ? frames : gathered_ + frames;
    return next;
  }
  float Gathered() const { return gathered_; }  // of the present one

 private:
  float gathered_ = 2;  // whatever comes first begins one
};

}  // namespace tumbro
