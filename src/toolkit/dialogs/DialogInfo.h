#pragma once
#include <string>

#include "platform/paint/Label.h"
#include "toolkit/dialogs/VillageDialog.h"

namespace tumbro {

// Says one thing.
class DialogInfo : public Dialog {
 public:
  static Type Describe();
  Ref<Label> textInfo;

  void SetText(std::string text);
};

// The same in the village.
class DialogInfo_ShamoExplanation final : public VillageDialog {
 public:
  static Type Describe();
  Ref<Label> richText;

  void SetText(std::string text);
};

}  // namespace tumbro
