// Something that others want to hear of. Each listener is forgotten with the object that it belongs to.
#pragma once
#include <functional>
#include <vector>

#include "platform/scene/Ref.h"

namespace tumbro {

class Event {
 public:
  void Add(Object& owner, std::function<void()> heard) { listeners_.push_back({owner, std::move(heard)}); }

  void Raise() {
    std::erase_if(listeners_, [](const Listener& each) { return !each.owner; });
    auto present = listeners_;  // one of them may add another
    for (const Listener& each : present) {
      if (each.owner) each.heard();
    }
  }

 private:
  struct Listener {
    Ref<Object> owner;
    std::function<void()> heard;
  };
  std::vector<Listener> listeners_;
};

}  // namespace tumbro
