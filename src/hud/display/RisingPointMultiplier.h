#pragma once
#include <cstdint>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// A multiplier that rises out of the board, with its word and perhaps the time that it has brought. Pops up now here,
// now there, and the device trembles. Its RisingPointText lifts it.
class RisingPointMultiplier final : public Component {
 public:
  static Type Describe();

  int32_t multiplier = 1;
  int32_t timeGranted = 0;  // seconds; 0: says nothing of them

  void Created() override;
};

}  // namespace tumbro
