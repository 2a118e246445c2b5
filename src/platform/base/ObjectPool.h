// Objects that are used again instead of made anew. Main thread only.
//
//   Pooled<ListPool<Node*>> found;  // empty; goes back by itself
//   found->push_back(node);
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "platform/base/Log.h"

namespace tumbro {

// `all_` owns each object as long as the pool lives; `released_` merely points to those that are
// free. The objects stay where they are when `all_` grows, so references from `Get` remain valid.
template <class T>
class ObjectPool {
 public:
  using Action = std::function<void(T&)>;
  explicit ObjectPool(Action onGet = {}, Action onRelease = {})
      : onGet_(std::move(onGet)), onRelease_(std::move(onRelease)) {}

  T& Get() {
    // A new object goes through the list of free ones too, so `onGet_` treats new and used objects
    // alike.
    if (released_.empty()) released_.push_back(all_.emplace_back(std::make_unique<T>()).get());
    // The object released last is taken first.
    T& object = *released_.back();
    released_.pop_back();
    if (onGet_) onGet_(object);
    return object;
  }
  void Release(T& object) {
    if (!released_.empty() && released_.back() == &object) {
      return LogError("Internal error. Trying to destroy object that is already released to pool.");
    }
    // Runs before the object is listed as free, so a `Get` within the action can't hand out the
    // very object that is being reset.
    if (onRelease_) onRelease_(object);
    released_.push_back(&object);
  }

  int CountAll() const { return int(all_.size()); }
  int CountInactive() const { return int(released_.size()); }
  // Only the free ones are listed, so those in use are the difference: 5 made and 2 free leave 3.
  int CountActive() const { return CountAll() - CountInactive(); }

 private:
  Action onGet_, onRelease_;
  std::vector<std::unique_ptr<T>> all_;
  std::vector<T*> released_;
};

// One pool for each kind of collection. They come back empty, but keep their room.
template <class C>
struct CollectionPool {
  using Collection = C;
  static C& Get() { return Pool().Get(); }
  static void Release(C& collection) { Pool().Release(collection); }

 private:
  // Shared by all who use the same collection type, and emptied on release rather than on `Get`,
  // so elements don't linger while a collection lies idle.
  static ObjectPool<C>& Pool() {
    static ObjectPool<C> pool({}, [](C& collection) { collection.clear(); });
    return pool;
  }
};
template <class T>
using ListPool = CollectionPool<std::vector<T>>;
template <class T>
using HashSetPool = CollectionPool<std::unordered_set<T>>;
template <class T>
using DictionaryPool = CollectionPool<std::map<std::string, T>>;

// Borrows a collection for as long as a scope lasts and returns it even when an exception leaves
// that scope. It can't be copied, since two holders would release the same collection twice. Keep
// no reference to the collection beyond that: it is cleared and may already serve someone else.
template <class Pool>
class Pooled {
 public:
  using Collection = typename Pool::Collection;
  Pooled() : collection_(Pool::Get()) {}
  Pooled(const Pooled&) = delete;
  ~Pooled() { Pool::Release(collection_); }

  Collection& operator*() const { return collection_; }
  Collection* operator->() const { return &collection_; }

 private:
  Collection& collection_;
};

}  // namespace tumbro
