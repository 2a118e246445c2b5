#pragma once
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// A basket under a glass bell, and how long it may be looked at.
class DialogSpecialOffer final : public Dialog {
 public:
  static Type Describe();

  Ref<Node> pnlSpecialOffer_PackS, pnlSpecialOffer_PackM;  // the welcome basket, and that of later offers
  Ref<Label> title, txtCountDown;

 protected:
  void OnDialogEnabled() override;
};

}  // namespace tumbro
