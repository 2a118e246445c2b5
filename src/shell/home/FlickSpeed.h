// Whether a finger was flicked aside when it let go: its greatest step of the last frames decides.
#pragma once
#include <deque>

namespace tumbro {

class FlickSpeed {
 public:
  void Begin() { places_.clear(); }
  void Record(float x);                   // pixels, once a frame
  int Verdict(float x, int screenWidth);  // 1 to the right, -1 to the left, 0 neither

 private:
  std::deque<float> places_;
};

}  // namespace tumbro
