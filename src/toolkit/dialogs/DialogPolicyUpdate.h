#pragma once
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// New terms: only its own button closes it.
class DialogPolicyUpdate final : public Dialog {
 public:
  static Type Describe();

  void btn_PrivacyPolicyClicked();
  void btn_TermsOfServiceClicked();
  void Back() override {}
};

}  // namespace tumbro
