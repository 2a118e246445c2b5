/*
 * Builds small dialogs from templates and fills in their texts. The question wires its confirm
 * button to the caller's action and dresses both buttons by whether confirming loses something;
 * the plain message only sets its text. Both return null when no dialog could be pushed.
 */
#include "toolkit/dialogs/Ask.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/widgets/Button.h"
#include "toolkit/dialogs/DialogInfo.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {

Dialog* Ask(const std::string& title, const std::string& text, const std::string& yes, std::function<void()> action,
            Loses loses) {
  auto* dialog = UILoader::Instance().PushDialog<Dialog>("toolkit/Ask"_template);
  if (!dialog) return nullptr;
  Node& panel = *dialog->animationPart;
  panel.Child("head/ribbon/title")->Get<Label>()->SetText(title);
  panel.Child("txtInfo")->Get<Label>()->SetText(text);
  Node& confirm = *panel.Child("buttons/btnConfirmButton");
  Node& cancel = *panel.Child("buttons/btnCancelButton");
  Label& word = *confirm.Child("label")->Get<Label>();
  word.SetText(yes);
  if (loses == Loses::Nothing) {
    // The template's looks suit a confirm that loses something. Otherwise picture and text line
    // trade places, so that confirm gets the harmless look.
    std::swap(confirm.Get<Image>()->sprite, cancel.Get<Image>()->sprite);
    std::swap(word.line, cancel.Child("label")->Get<Label>()->line);
  } else {  // who taps again, because nothing seemed to happen, hasn't read it
    // Confirm can be tapped from .8 seconds on and is fully visible at .95.
    confirm.Get<Button>()->interactable = false;
    The<Tweens>().FadeTo(confirm, 0, 0);
    dialog->After(.8, [&confirm] {
      confirm.Get<Button>()->interactable = true;
      The<Tweens>().FadeTo(confirm, 1, .15f);
    });
  }
  confirm.Get<Button>()->onClick = {[dialog, action = std::move(action)] {
    // Hide marks the dialog as hiding at once, so a second tap during the hide animation ends here
    // and the action runs only once.
    if (dialog->IsHiding()) return;
    dialog->Hide();
    action();
  }};
  return dialog;
}

Dialog* Tell(const std::string& text) {
  auto* dialog = UILoader::Instance().PushDialog<DialogInfo>(UIPrefabs::panelInfo);
  if (dialog) dialog->SetText(text);
  return dialog;
}

}  // namespace tumbro
