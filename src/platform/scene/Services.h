// Managers that live as long as the process: made on first use, all gone with their `Services`, so every test starts
// clean. Main thread only.
#pragma once
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

#include "platform/scene/Describe.h"

namespace tumbro {

class Services {
 public:
  Services() : outer_(current_) { current_ = this; }
  ~Services() {
    while (!made_.empty()) {
      auto newest = std::move(made_.back());  // its destructor may still look others up
      made_.pop_back();
    }
    current_ = outer_;
  }
  Services(const Services&) = delete;

  static Services& Current() {
    if (!current_) throw std::logic_error("no Services are alive");
    return *current_;
  }

  // A constructor looks nothing up. `Init()` may: it gets other managers, and through them itself, half made.
  template <class T>
  T& Get() {
    if (void* present = Slot<T>()) return *static_cast<T*>(present);
    if constexpr (std::is_abstract_v<T>) {
      throw std::logic_error(std::string("nobody provides ") + typeid(T).name());
    } else {
      T& made = Provide<T>(Construct<T>());
      if constexpr (requires { made.Init(); }) made.Init();
      return made;
    }
  }

  // Puts a ready object in place: the real thing behind an interface, or a test's fake. It takes an older one's place.
  template <class T>
  T& Provide(std::unique_ptr<T> manager) {
    T* provided = manager.release();
    made_.emplace_back(provided, [this](T* gone) {
      if (Slot<T>() == gone) Slot<T>() = nullptr;
      delete gone;
    });
    Slot<T>() = provided;
    if constexpr (requires { T::Describe(); }) Name(*provided);
    return *provided;
  }

  // `Find` knows described managers by itself; here a manager names a described part that is looked for like one.
  template <class T>
  void Name(T& part) {
    std::erase_if(named_, [](const Value& value) { return value.type == TypeOf<T>(); });
    named_.push_back({TypeOf<T>(), &part});
  }

  template <class T>
  bool Has() {
    return Slot<T>() != nullptr;
  }

  // The described manager or part of that class name, if it has been made: how the driver reaches one.
  Value Find(std::string_view name) const {
    for (const Value& value : named_) {
      if (value.type->name == name) return value;
    }
    return {};
  }

 private:
  template <class T>
  void*& Slot() {
    static const size_t index = count_++;
    if (index >= slots_.size()) slots_.resize(index + 1);
    return slots_[index];
  }

  template <class T>
  std::unique_ptr<T> Construct() {
    if (constructing_) {
      throw std::logic_error(std::string("a constructor looks up ") + typeid(T).name() + ": move that to Init()");
    }
    struct Guard {
      bool& flag;
      ~Guard() { flag = false; }
    } guard{constructing_ = true};
    return std::make_unique<T>();
  }

  static inline Services* current_ = nullptr;
  static inline size_t count_ = 0;
  Services* outer_;
  bool constructing_ = false;
  std::vector<void*> slots_;
  std::vector<Value> named_;
  std::vector<std::shared_ptr<void>> made_;
};

template <class T>
T& The() {
  return Services::Current().Get<T>();
}

}  // namespace tumbro
