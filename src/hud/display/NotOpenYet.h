#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// On a button whose place the player can't enter yet.
class NotOpenYet final : public Component {
 public:
  static Type Describe();
  void Say();
};

}  // namespace tumbro
