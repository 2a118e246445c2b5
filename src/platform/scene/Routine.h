// Routines: coroutines that run at once up to their first wait and resume on later frames.
//
//   Routine Jump() {
//     co_await Seconds(0.5);
//     ...
//   }
//   Run(Jump());
//
// GCC 12 miscompiles some awaits: a statement that awaits holds no braces, ?:, &&, || and no lambda (except in Until).
#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <string_view>
#include <type_traits>
#include <utility>

#include "platform/scene/Clock.h"

namespace tumbro {

class Object;

struct Wait {
  enum class Kind { NextFrame, EndOfFrame, Seconds, RealSeconds, Until };
  Kind kind;
  double due = 0;  // a span when written, a moment once waiting
  std::function<bool()> ready;

  // No aggregate: GCC 12 copies those bitwise in an await.
  Wait(Kind k, double d = 0, std::function<bool()> r = {}) : kind(k), due(d), ready(std::move(r)) {}
};

inline Wait NextFrame() {
  return {Wait::Kind::NextFrame};
}
inline Wait EndOfFrame() {
  return {Wait::Kind::EndOfFrame};
}
inline Wait Seconds(double seconds) {
  return {Wait::Kind::Seconds, seconds};
}
inline Wait RealSeconds(double seconds) {
  return {Wait::Kind::RealSeconds, seconds};
}

// GCC 12 destroys a closure twice when it is a temporary of an expression that awaits: harmless if it owns nothing.
template <class F>
Wait Until(F ready) {
  static_assert(std::is_trivially_copyable_v<F>,
                "Until() takes a lambda that captures pointers, numbers and Refs only");
  return {Wait::Kind::Until, 0, std::move(ready)};
}

class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;
  class Thread;  // one started routine with the routines it awaits

  struct promise_type {
    Thread* thread = nullptr;
    Handle caller;
    std::exception_ptr error;
    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
    auto await_transform(Wait wait);
    auto await_transform(Routine inner);
  };

  Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Routine() {
    if (handle_) handle_.destroy();
  }

 private:
  explicit Routine(Handle handle) : handle_(handle) {}
  Handle handle_;
};

class Routine::Thread {
 public:
  Thread(Routine routine, const Clock& clock) : root_(std::move(routine)), leaf_(root_.handle_), clock_(clock) {
    leaf_.promise().thread = this;
  }

  bool Due(bool endOfFrame) const {
    if (!wait_) return false;
    if (wait_->kind == Wait::Kind::EndOfFrame) return endOfFrame;
    if (endOfFrame || clock_.frame <= since_) return false;
    switch (wait_->kind) {
      case Wait::Kind::Seconds:
        return clock_.time >= wait_->due;
      case Wait::Kind::RealSeconds:
        return clock_.realTime >= wait_->due;
      case Wait::Kind::Until:
        return wait_->ready();
      default:
        return true;
    }
  }

  // Runs to the next wait. A loop, not symmetric transfer: GCC makes that a real call without optimisation.
  void Resume() {
    running_ = true;
    wait_ = nullptr;
    while (!wait_ && !stopped_) {
      Handle now = leaf_;
      now.resume();
      if (!now.done()) continue;
      if (Handle caller = now.promise().caller) {
        leaf_ = caller;  // its await rethrows the error
        continue;
      }
      stopped_ = true;
      error = now.promise().error;
    }
    running_ = false;
  }
  void Stop() { stopped_ = true; }
  bool Stopped() const { return stopped_; }
  bool Finished() const { return stopped_ && !running_; }  // may be freed

  std::exception_ptr error;

 private:
  friend struct promise_type;
  Routine root_;
  Handle leaf_;
  const Clock& clock_;
  Wait* wait_ = nullptr;
  uint64_t since_ = 0;
  bool running_ = false;
  bool stopped_ = false;
};

inline auto Routine::promise_type::await_transform(Wait wait) {
  struct Awaiter {
    Wait wait;
    Thread& thread;
    Awaiter(Wait w, Thread& t) : wait(std::move(w)), thread(t) {}
    bool await_ready() { return false; }
    void await_suspend(Handle) {
      wait.due += wait.kind == Wait::Kind::Seconds ? thread.clock_.time : thread.clock_.realTime;
      thread.since_ = thread.clock_.frame;
      thread.wait_ = &wait;
    }
    void await_resume() {}
  };
  return Awaiter(std::move(wait), *thread);
}

inline auto Routine::promise_type::await_transform(Routine inner) {
  struct Awaiter {
    Routine inner;
    Thread& thread;
    Awaiter(Routine r, Thread& t) : inner(std::move(r)), thread(t) {}
    bool await_ready() { return false; }
    void await_suspend(Handle caller) {
      auto& promise = inner.handle_.promise();
      promise.caller = caller;
      promise.thread = &thread;
      thread.leaf_ = inner.handle_;
    }
    void await_resume() {
      if (auto error = inner.handle_.promise().error) std::rethrow_exception(error);
    }
  };
  return Awaiter(std::move(inner), *thread);
}

// What a routine may take: values. Its frame copies them; a reference, a view or a lambda's captures would be gone
// when it resumes.
template <class A>
constexpr bool KeepsWell = !std::is_reference_v<A> && !std::is_same_v<A, std::string_view>;
template <class A>
constexpr bool Hosts = false;
// clang-format off
template <class A>
  requires requires { sizeof(A); }  // a lambda's own type is incomplete here
constexpr bool Hosts<A&> = std::is_base_of_v<Object, A>;
template <class...>
constexpr bool RoutineArguments = true;
template <class First, class... Rest>
constexpr bool RoutineArguments<First, Rest...> = (KeepsWell<First> || Hosts<First>) && (KeepsWell<Rest> && ...);
// clang-format on

}  // namespace tumbro

template <class... Args>
struct std::coroutine_traits<tumbro::Routine, Args...> {
  static_assert(tumbro::RoutineArguments<Args...>,
                "a Routine is a member of an Object or a free function, and takes its arguments by value");
  using promise_type = tumbro::Routine::promise_type;
};
