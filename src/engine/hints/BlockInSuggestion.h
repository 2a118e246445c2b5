#pragma once
#include "platform/scene/Node.h"

namespace tumbro {

// Plays a hint on its brick: nudges it the way it should go, with an arrow, and its shadow where it would stand.
class BlockInSuggestion final : public Component {
 public:
  void ShowAnimation(int direction);  // columns, to the right when positive
  void EndAnimation();                // the brick goes back

  void BecameDisabled() override { EndAnimation(); }

 private:
  void Nudge();

  bool on = false;
  int direction = 0;
  Vec2 firstPos;
  Ref<Node> destinationShadow, arrow, effect;
};

}  // namespace tumbro
