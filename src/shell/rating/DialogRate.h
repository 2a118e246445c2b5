// Asks for a rating in a single step, between two scenes: whatever the answer is, the loader leads on. A template or a
// scene may open it; the game itself asks with `RateDialogManager`.
#pragma once
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

class DialogRate final : public Dialog {
 public:
  static Type Describe();

  void RateClicked();
  void RateNotNow();
  void RateNever();
  void SupportClicked();
  void Back() override { RateNotNow(); }

 private:
  bool Leave();  // false: it has been answered
};

}  // namespace tumbro
