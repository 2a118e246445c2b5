// Links that open the game, or reach it while it runs.
#pragma once
#include <functional>
#include <string>
#include <vector>

namespace tumbro {

class DeepLinks {
 public:
  std::string openedWith;  // empty: the game was started without one
  std::vector<std::function<void(const std::string& url)>> onActivated;

  void Activate(const std::string& url) {
    for (size_t i = 0; i < onActivated.size(); ++i) onActivated[i](url);
  }
};

}  // namespace tumbro
