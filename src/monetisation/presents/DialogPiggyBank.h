/*
 * A dialog that changes two things in Dialog: what is set up when it is enabled, and how it
 * leaves.
 */
#pragma once
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

class DialogPiggyBank final : public Dialog {
 public:
  static Type Describe() { return Described<DialogPiggyBank>("DialogPiggyBank", {}, {}, TypeOf<Dialog>()); }

 private:
  void OnDialogEnabled() override;
  void MoveAnimationOut() override;
};

}  // namespace tumbro
