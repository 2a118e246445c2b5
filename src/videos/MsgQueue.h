// Brings what a network reports, from whatever thread, to the main thread: one thing a frame, in order.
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

  void Update() {
    std::unique_lock guard(lock_);
    if (_executionQueue.empty()) return;
    auto action = std::move(_executionQueue.front());
    _executionQueue.pop();
    guard.unlock();
    action();
  }

 private:
  std::mutex lock_;
  std::queue<std::function<void()>> _executionQueue;
};

}  // namespace tumbro
