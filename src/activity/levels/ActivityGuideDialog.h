#pragma once
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Now and then invites the player to the pictures.
class ActivityGuideDialog final : public Dialog {
 public:
  static Type Describe();
  void Confirm();
};

}  // namespace tumbro
