// Links that open the game, or reach it while it runs.
#pragma once
#include <string>

#include "platform/base/Event.h"

namespace tumbro {

class DeepLinks {
 public:
  std::string openedWith;  // empty: the game was started without one
  Event<const std::string&> onActivated;

  void Activate(const std::string& url) { onActivated.Raise(url); }
};

}  // namespace tumbro
