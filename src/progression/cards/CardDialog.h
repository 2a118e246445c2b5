#pragma once
#include "toolkit/dialogs/VillageDialog.h"

namespace tumbro {

// A dialog with many cards: their pictures are in memory only as long as it is open.
class CardDialog : public VillageDialog {
 public:
  void Destroyed() override;
};

}  // namespace tumbro
