#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// A mark on the village's bonus, until its explanation has been read.
class GameOverPanelMultiplierDescriptionTutorial final : public Component {
 public:
  static Type Describe();
  Ref<Node> infoIcon;

  void CompleteTutorial();
  void BecameEnabled() override;
};

}  // namespace tumbro
