#pragma once
#include <functional>
#include <string>

namespace tumbro {

// Shows web pages outside the game, and letters to write, with what the desktop has for them.
class Browser {
 public:
  using Failed = std::function<void()>;  // nothing opens it: that may take some seconds to find out

  virtual ~Browser() = default;
  virtual void Open(const std::string& address, Failed = {});  // a game that nobody sees only logs it

 protected:
  static void Start(const std::string& address, Failed);
};

}  // namespace tumbro
