#pragma once
#include "platform/paint/Label.h"
#include "toolkit/dialogs/VillageDialog.h"
#include "toolkit/screens/Copies.h"

namespace tumbro {

// All buildings of the tribe: how far each is, and which of them can be upgraded now.
class TribeAllElmentsPanel final : public VillageDialog {
 public:
  static Type Describe();

  Ref<Label> title;
  Ref<Copies> content;

  void OnDialogEnabled() override;

 private:
  void RefreshAllRows();
};

}  // namespace tumbro
