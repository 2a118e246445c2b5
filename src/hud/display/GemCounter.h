// The player's gems, in every scene that shows them.
#pragma once
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"

namespace tumbro {

class GemCounter final : public Component {
 public:
  static Type Describe();

  Ref<Label> txtCurrentGems;
  Ref<Node> gemsIconInGame;
  Ref<Label> txtGemsEarnedInGame;  // "+3", above the counter for a moment

  void CountTo(int32_t gems);
  void PopGemHolderAnimation(int gemsToAdd, float delay);  // a gem falls into the counter, which takes them all in
  void PopGemEarnedText(int gemsEarned);                   // adds up while it is shown

  void Created() override;
  void Started() override;

 private:
  int32_t shown_ = -1;
  int earned_ = 0;  // on the label
  Vec2 gemIconInGameStartPosition;
};

}  // namespace tumbro
