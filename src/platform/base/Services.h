// Managers that live as long as the process: made on first use, all gone with their `Services`, so every test starts
// clean. Main thread only.
#pragma once
#include <exception>
#include <map>
#include <memory>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "platform/base/Describe.h"

namespace tumbro {

class Services {
 public:
  Services();
  ~Services();
  Services(const Services&) = delete;

  static Services& Current() {
    if (!current_) NobodyServes();
    return *current_;
  }

  // A constructor looks nothing up. `Init()` may: it gets other managers, and through them itself, half made. If it
  // throws, nobody gets that manager any more: whoever asks hears the same error.
  template <class T>
  T& Get() {
    if (void* present = At(Index<T>())) return *static_cast<T*>(present);
    if constexpr (std::is_abstract_v<T>) {
      NobodyProvides(typeid(T));
    } else {
      T& made = *static_cast<T*>(Construct(KindOf<T>(), []() -> void* { return new T(); }));
      if constexpr (requires { made.Init(); }) {
        try {
          made.Init();
        } catch (...) {
          Withdraw(KindOf<T>());
          throw;
        }
      }
      return made;
    }
  }

  // Puts the real thing behind an interface, before anybody has asked for it. There can be only one.
  template <class T>
  T& Provide(std::unique_ptr<T> manager) {
    if (Has<T>()) ProvidedTwice(typeid(T));
    return Replace(std::move(manager));
  }

  // For tests: exchanges what was there, which lives on until the end.
  template <class T>
  T& Replace(std::unique_ptr<T> manager) {
    T* provided = manager.release();
    Keep(KindOf<T>(), provided);
    return *provided;
  }

  // `Find` knows described managers by itself; here a manager names a described part that is looked for like one.
  template <class T>
  void Name(T& part) {
    Name(Value{TypeOf<T>(), &part});
  }

  template <class T>
  bool Has() {
    return At(Index<T>()) != nullptr;
  }

  // The described manager or part of that class name, if it has been made: how the driver reaches one.
  Value Find(std::string_view name) const;

 private:
  // What is to know of a manager's class. All that can do without the class itself stands in Services.cpp: this header
  // is in half of all files.
  struct Kind {
    size_t index;
    const std::type_info& type;
    void (*destroy)(void*);
    const Type* (*described)();  // null when it isn't
  };
  struct Manager {
    const Kind* kind;
    void* object;
  };

  template <class T>
  static size_t Index() {
    static const size_t index = count_++;
    return index;
  }
  template <class T>
  static const Kind& KindOf() {
    static const Kind kind{Index<T>(), typeid(T), [](void* gone) { delete static_cast<T*>(gone); }, Description<T>()};
    return kind;
  }
  template <class T>
  static constexpr auto Description() -> const Type* (*)() {
    if constexpr (requires { T::Describe(); }) return TypeOf<T>;
    return nullptr;
  }

  void* At(size_t index) const { return index < slots_.size() ? slots_[index] : nullptr; }
  void* Construct(const Kind&, void* (*make)());
  void Keep(const Kind&, void* manager);
  void Withdraw(const Kind&);  // within a catch
  void Name(Value);
  [[noreturn]] static void NobodyServes();
  [[noreturn]] static void NobodyProvides(const std::type_info&);
  [[noreturn]] static void ProvidedTwice(const std::type_info&);

  static inline Services* current_ = nullptr;
  static inline size_t count_ = 0;
  Services* outer_;
  bool constructing_ = false;
  std::vector<void*> slots_;
  std::vector<Value> named_;
  std::vector<Manager> made_;
  std::map<size_t, std::exception_ptr> failed_;  // by the index of their class
};

template <class T>
T& The() {
  return Services::Current().Get<T>();
}

}  // namespace tumbro
