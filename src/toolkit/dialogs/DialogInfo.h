#pragma once
#include <string>

#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Says one thing.
class DialogInfo : public Dialog {
 public:
  static Type Describe();
  Ref<Label> textInfo;

  void SetText(std::string text);
};

// The same in the village, whose camera rests meanwhile.
class DialogInfo_ShamoExplanation final : public Dialog {
 public:
  static Type Describe();
  Ref<Label> richText;

  void SetText(std::string text);
  void Show() override;
  void Destroyed() override;
};

}  // namespace tumbro
