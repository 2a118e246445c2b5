#pragma once
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Fingers don't move the village's camera while one of these is open.
class VillageDialog : public Dialog {
 public:
  void Show() override;
  void Destroyed() override;

 private:
  static void FreeCamera();
};

}  // namespace tumbro
