#pragma once
#include <string>
#include <string_view>

#include "platform/base/Named.h"
#include "platform/base/Ref.h"

namespace tumbro {

class Node;

// Large words over the board, in the tones of the present background. They pop up, in place of those before, and stay
// until they are taken away.
class Announcement {
 public:
  Node& Say(const std::string& text, std::string_view look = "hud/Announcement"_template);
  void Leave();

 private:
  Ref<Node> said_;
};

}  // namespace tumbro
