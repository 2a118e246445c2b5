#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Pictures of different sizes on one line: each fills the room, and its foot stands on the node's origin.
class StandingPicture final : public Component {
 public:
  static Type Describe();

  Vec2 room;

  void Show(const std::string& picture);  // empty: nothing
};

}  // namespace tumbro
