#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// The settings' button. Deletes the account after two questions; then the game ends.
class ButtonDeleteAccount final : public Component {
 public:
  static Type Describe();

  void Btn_DeleteAccountClicked();

 private:
  Routine CompleteDeleteOperation();
};

}  // namespace tumbro
