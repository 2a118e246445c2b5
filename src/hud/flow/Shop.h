// Where gems and boosters come from.
#pragma once
#include "persistence/records/GameBoosters.h"

namespace tumbro {

class Shop {
 public:
  virtual ~Shop() = default;

  virtual void Show(int32_t /*price that the player can't pay*/ = 0) {}
  virtual void ShowBooster(BoosterName) {}
};

}  // namespace tumbro
