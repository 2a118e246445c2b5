#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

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
