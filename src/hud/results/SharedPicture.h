#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Keeps a picture of the results, without the button that asks for it, as savedShare.png in the player's folder: for
// devices that can hand on more than words.
class SharedPicture final : public Component {
 public:
  static Type Describe();

  Ref<Node> part;  // of the screen
  Ref<Node> btnShareToHide;

  void PostScreenshot2();
};

}  // namespace tumbro
