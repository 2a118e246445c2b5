// Sixty gems for whoever comes home after the first game. They belong to the player once the panel is closed.
#pragma once
#include "toolkit/dialogs/DialogInTurn.h"

namespace tumbro {

class WelcomeGift final : public DialogInTurn {
 public:
  static Type Describe();
  static bool IsDue();

  Ref<Node> gems;    // they set out from here
  Ref<Node> dialog;  // what shrinks away

  void Hide() override;

 protected:
  void ScaleAnimationIn() override;

 private:
  void Give();
  void LetGemsFly();
};

}  // namespace tumbro
