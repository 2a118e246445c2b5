#pragma once
#include <cstdint>

namespace tumbro {

// Readings are constant within a frame. Game time stands still while `scale` is 0; real time never does.
struct Clock {
  double time = 0;
  double realTime = 0;
  float delta = 0;
  float realDelta = 0;
  float scale = 1;
  uint64_t frame = 0;
};

}  // namespace tumbro
