#pragma once
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Now and then invites the player to the pictures: who has won a piece isn't told again what they are.
class ActivityGuideDialog final : public Dialog {
 public:
  static Type Describe();

  Ref<Label> message;

  void Created() override;
  void Confirm();
};

}  // namespace tumbro
