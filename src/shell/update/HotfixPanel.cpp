/*
 * Asks whether a download of the given size may start. Init fills in the text and keeps the next
 * action, which cancel and back run; the update button only hides the panel.
 */
#include "shell/update/HotfixPanel.h"

#include <utility>

#include "platform/files/Texts.h"

namespace tumbro {

Type HotfixPanel::Describe() {
  return Described<HotfixPanel>("HotfixPanel", {Field("txt_HotFixMessage", &HotfixPanel::txt_HotFixMessage)},
                                {Operation("BtnUpdateClicked", &HotfixPanel::BtnUpdateClicked),
                                 Operation("BtnCancelClicked", &HotfixPanel::BtnCancelClicked)},
                                TypeOf<Dialog>());
}

void HotfixPanel::Init(const std::string& downloadSize, std::function<void()> nextAction) {
  txt_HotFixMessage->SetText(Texts::Format("txt_HotfixConfirmBody", downloadSize));
  continueAction = std::move(nextAction);
}

void HotfixPanel::BtnCancelClicked() {
  // A second tap while the panel is hiding must not run the action again.
  if (IsHiding()) return;
  Hide();
  if (continueAction) continueAction();
}

}  // namespace tumbro
