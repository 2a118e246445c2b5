// Whether a finger was flicked aside when it let go: its greatest step of the last frames decides.
#pragma once
#include <deque>

#include "platform/motion/Frames.h"

namespace tumbro {

class FlickSpeed {
 public:
  void Begin() { places_.clear(); }
  void Record(float x, float frames = 1);  // pixels; the frames since the last time
  int Verdict(float x, int screenWidth);   // 1 to the right, -1 to the left, 0 neither

 private:
  std::deque<float> places_;  // at the end of each whole frame
  WholeFrames wholeFrames_;
};

}  // namespace tumbro
