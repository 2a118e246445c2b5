// May so much be downloaded now? Whoever doesn't want that goes on without it.
#pragma once
#include <functional>
#include <string>

#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

class HotfixPanel final : public Dialog {
 public:
  static Type Describe();

  Ref<Label> txt_HotFixMessage;

  void Init(const std::string& downloadSize, std::function<void()> nextAction);
  void BtnUpdateClicked() { Hide(); }
  void BtnCancelClicked();
  void Back() override { BtnCancelClicked(); }

 private:
  std::function<void()> continueAction;
};

}  // namespace tumbro
