#pragma once
#include <string>

namespace tumbro {

// Shows web pages outside the game.
class Browser {
 public:
  virtual ~Browser() = default;
  virtual void Open(const std::string& address);  // a game that nobody sees only logs it
};

}  // namespace tumbro
