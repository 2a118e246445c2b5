/*
 * Hands a text to the label that the template has wired to the dialog, once for the plain dialog
 * and once for the village's. SetText is also described as an operation, so it can be found by its
 * name.
 */
#include "toolkit/dialogs/DialogInfo.h"

namespace tumbro {

Type DialogInfo::Describe() {
  return Described<DialogInfo>("DialogInfo", {Field("textInfo", &DialogInfo::textInfo)},
                               {Operation("SetText", &DialogInfo::SetText)}, TypeOf<Dialog>());
}

void DialogInfo::SetText(std::string text) {
  // Without a label the text is dropped and the dialog stays as it is.
  if (textInfo) textInfo->SetText(std::move(text));
}

Type DialogInfo_ShamoExplanation::Describe() {
  return Described<DialogInfo_ShamoExplanation>(
      "DialogInfo_ShamoExplanation", {Field("richText", &DialogInfo_ShamoExplanation::richText)},
      {Operation("SetText", &DialogInfo_ShamoExplanation::SetText)}, TypeOf<Dialog>());
}

void DialogInfo_ShamoExplanation::SetText(std::string text) {
  if (richText) richText->SetText(std::move(text));
}

}  // namespace tumbro
