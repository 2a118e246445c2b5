/*
 * Declares the question that stands between the player and ExitGame.
 */
#pragma once
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

class DialogQuitGameConfirm final : public Dialog {
 public:
  static Type Describe();
  void Show() override;
  void ExitGame();
};

}  // namespace tumbro
