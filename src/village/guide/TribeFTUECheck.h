#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Invites into the village who could build something there and has never done so.
class TribeFTUECheck final : public Component {
 public:
  static Type Describe();

  Ref<Node> animatedArrow;
  Ref<Node> others;  // signs that it takes the place of

  void Started() override;

 private:
  void Show();
};

}  // namespace tumbro
