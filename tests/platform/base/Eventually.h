// Waits for what happens beside the test. Nothing may depend on how long it takes: the limit only ends what hangs.
#pragma once
#include <chrono>
#include <thread>

namespace tumbro {

template <class Done, class Meanwhile>
bool Eventually(const Done& done, const Meanwhile& meanwhile) {
  using Clock = std::chrono::steady_clock;
  for (auto limit = Clock::now() + std::chrono::minutes(5); !done(); meanwhile()) {
    if (Clock::now() > limit) return false;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return true;
}

}  // namespace tumbro
