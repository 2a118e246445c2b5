// Something that others want to hear of: `Event<int> levelUp` tells an int, `Event<>` nothing more. Telling is safe:
// what a listener throws is logged, and reaches neither the teller nor the other listeners.
#pragma once
#include <algorithm>
#include <functional>
#include <optional>
#include <source_location>
#include <vector>

#include "platform/base/Ref.h"

namespace tumbro {

// From within a catch block. `added` is where the listener was.
void LogFailedListener(const std::source_location& added);

template <class... Told>
class Event {
 public:
  using Heard = std::function<void(Told...)>;

  void Add(Heard heard, std::source_location here = std::source_location::current()) {
    listeners_.push_back({{}, std::move(heard), here});
  }
  // Forgotten with the object that it belongs to.
  void Add(Object& owner, Heard heard, std::source_location here = std::source_location::current()) {
    std::erase_if(listeners_, [](const Listener& each) { return each.Gone(); });  // rare news would keep them
    listeners_.push_back({owner, std::move(heard), here});
  }

  bool IsHeard() const {
    return std::any_of(listeners_.begin(), listeners_.end(), [](const Listener& each) { return !each.Gone(); });
  }

  void Raise(Told... told) {
    auto present = listeners_;  // one of them may add another
    for (const Listener& each : present) {
      if (each.Gone()) continue;
      try {
        each.heard(told...);
      } catch (...) {
        LogFailedListener(each.added);
      }
    }
  }

 private:
  struct Listener {
    std::optional<Ref<Object>> owner;
    Heard heard;
    std::source_location added;
    bool Gone() const { return owner && !*owner; }
  };
  std::vector<Listener> listeners_;
};

}  // namespace tumbro
