// Deletes the account after two questions. The last panel's button ends the game.
#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

class AccountDeleteConfirmPanel final : public Component {
 public:
  static Type Describe();

  Ref<Node> confirmPanel1, confirmPanel2, confirmPanel3;  // first question, second question, done
  Ref<Node> failPanel;                                    // something is still there

  void ResetPanels() { Show(confirmPanel1); }
  void Btn_ConfirmPanel1() { Show(confirmPanel2); }
  void Btn_ConfirmPanel2();
  void ClosePopup();
  void Btn_AfterDeleteConfirm_Clicked();

  void Started() override { ResetPanels(); }

 private:
  Routine CompleteDeleteOperation();
  void Show(const Ref<Node>& panel);

  bool deleting_ = false;
};

// The settings' button that opens it.
class ButtonDeleteAccount final : public Component {
 public:
  static Type Describe();

  Ref<Node> pnlContainerDeleteAccount;

  void Btn_DeleteAccountClicked();
};

}  // namespace tumbro
