#pragma once
#include <cstdint>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// On a label: it shows how much shamo the player has.
class TotalShamosMonitor final : public Component {
 public:
  static Type Describe();

  void Created() override;
  void BecameEnabled() override { SetValue(); }

 private:
  void SetValue();

  int32_t shown = -1;  // while it rolls
};

}  // namespace tumbro
