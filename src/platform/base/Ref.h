// Checked references: a Ref reads as empty once its object has been destroyed.
#pragma once
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace tumbro {

// Base of all that a `Ref` can watch. It can't be copied, because a copy would share its slot and
// generation.
class Object {
 public:
  Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();

  bool Expired() const { return generations_[slot_] != generation_; }

 protected:
  // Every Ref to this reads empty from now on.
  void Expire() {
    // Raises the number once only: an early call turns 1 into 2, and the destructor's call then
    // leaves it at 2.
    if (!Expired()) ++generations_[slot_];
  }

 private:
  template <class>
  friend class Ref;
  static inline std::vector<uint32_t> generations_{1};  // slot 0 belongs to the empty Ref
  static inline std::vector<uint32_t> spare_;
  uint32_t slot_;
  uint32_t generation_;
};

struct EmptyRef : std::logic_error {
  explicit EmptyRef(const std::type_info&);
};

// Watches an object without owning it. It is valid while its generation equals the one now noted
// for the slot.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : object_(object) {
    if (!object) return;
    slot_ = object->Object::slot_;
    // Takes the object's own generation, not the slot's current one, so a Ref made after `Expire`
    // is empty from the start.
    generation_ = object->Object::generation_;
  }
  Ref(T& object) : Ref(&object) {}
  // Copies slot and generation as they are, so an expired Ref stays expired when converted to a
  // base class.
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other)
      : object_(other.object_), slot_(other.slot_), generation_(other.generation_) {}
  template <class U>
  requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(U* object) : Ref(Ref<U>(object)) {}

  // The check reads only the table, never the object, which may be gone.
  T* Get() const { return Object::generations_[slot_] == generation_ ? object_ : nullptr; }
  explicit operator bool() const { return Get(); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (T* object = Get()) return *object;
    throw EmptyRef(typeid(T));
  }
  // Compares what can still be reached: two Refs to different destroyed objects are equal, and
  // both equal an empty one.
  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }

 private:
  template <class>
  friend class Ref;
  T* object_ = nullptr;
  // Slot 0 has generation 1 and no object ever gets it, so the 0 below never matches and an empty
  // Ref needs no check of its own.
  uint32_t slot_ = 0;
  uint32_t generation_ = 0;
};

}  // namespace tumbro
