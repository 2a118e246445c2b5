#pragma once
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// A popup of the activity mode: confirmed or closed, and what follows comes when it has gone. The game waits meanwhile.
class ActivityPopup : public Dialog {
 public:
  static Type Describe();

  virtual void Confirm() { Leave(true); }
  void Back() override;

 protected:
  // What was decided. Both may open the next popup.
  virtual void OnConfirmAnimComplete() {}
  virtual void OnCloseAnimComplete() {}
  virtual bool MayClose() const { return true; }  // else the back key confirms

  void OnDialogEnabled() override;
  void ScaleAnimationIn() override;
  void ScaleAnimationOut() override;

 private:
  void Leave(bool confirmed);
  bool confirmed_ = false;
};

}  // namespace tumbro
