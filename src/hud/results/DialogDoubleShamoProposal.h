#pragma once
#include "hud/results/PanelShamoCounter.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Asks before the shamo is counted whether a film may double it.
class DialogDoubleShamoProposal final : public Dialog {
 public:
  static Type Describe();

  Ref<Label> textInfo;
  Ref<PanelShamoCounter> shamoCounter;

  void SetText(const std::string& text) { textInfo->SetText(text); }
  void watchAdButton();

 private:
  void OnDialogEnabled() override;

  bool watches_ = false;
};

}  // namespace tumbro
