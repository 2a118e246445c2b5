#pragma once
#include <string>

namespace tumbro {

// What the player copies here, other programs can paste.
class Clipboard {
 public:
  void Put(const std::string& text);
  const std::string& Text() const { return text_; }  // what the game put there last

 private:
  std::string text_;
};

}  // namespace tumbro
