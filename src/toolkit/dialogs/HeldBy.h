#pragma once
#include <algorithm>
#include <vector>

#include "platform/base/Ref.h"

namespace tumbro {

// Those who hold something, each for itself: they come and go in any order, and whoever dies is forgotten.
class HeldBy {
 public:
  void Add(Object& who) {
    Remove(who);  // once is enough
    all_.push_back(who);
  }
  void Remove(const Object& who) {
    std::erase_if(all_, [&](auto& holder) { return !holder || holder.Get() == &who; });
  }
  int Count() const {
    return int(std::count_if(all_.begin(), all_.end(), [](auto& holder) { return bool(holder); }));
  }

 private:
  std::vector<Ref<Object>> all_;
};

}  // namespace tumbro
