// Brings what a network reports, from whatever thread, to the main thread, in order.
#pragma once
#include <functional>
#include <mutex>
#include <queue>

namespace tumbro {

class MsgQueue {
 public:
  void Run(std::function<void()> action) {
    std::lock_guard guard(lock_);
    _executionQueue.push(std::move(action));
  }

  // All that waits. A reward that waited for another frame would be lost if the game were killed before it.
  void Update() {
    std::unique_lock guard(lock_);
    for (size_t waiting = _executionQueue.size(); waiting > 0; --waiting) {
      auto action = std::move(_executionQueue.front());
      _executionQueue.pop();
      guard.unlock();
      action();
      guard.lock();
    }
  }

 private:
  std::mutex lock_;
  std::queue<std::function<void()>> _executionQueue;
};

}  // namespace tumbro
