// Turns the clock that players can't turn, for those who want to see tomorrow's gifts today. It runs on from there
// until the game ends.
#pragma once
#include "platform/paint/Label.h"
#include "platform/widgets/TextInput.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

class DialogQASetInternetTime final : public Dialog {
 public:
  static Type Describe();

  Ref<Label> txtDateTime;
  Ref<TextInput> inputTextDate, inputTextTime;  // "2026-01-31" and "12:00"
  Ref<Node> btn;
  Ref<Label> txtMessage;

  void SetQADateTime();

  void Started() override;
};

}  // namespace tumbro
