#pragma once
#include <functional>

namespace tumbro {

class DelayExecute {
 public:
  // Runs exactly once: after so many seconds of game time, or already when the scene ends. 0: at the frame's end.
  static void ExecuteAfter(std::function<void()> callback, float seconds);
};

}  // namespace tumbro
