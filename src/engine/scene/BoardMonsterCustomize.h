#pragma once
#include "platform/base/Describe.h"
#include "platform/motion/Rig.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Dresses the board's monster, or another figure, in the player's skin, and again whenever that changes.
class BoardMonsterCustomize final : public Component {
 public:
  static Type Describe();

  Ref<Rig> rig;
  Ref<Node> boardLeft;  // the frame's left side: other skins hold it a little further out

  void Created() override;
  void OnSkinChanged();
};

}  // namespace tumbro
