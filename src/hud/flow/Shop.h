// Where gems and boosters come from.
#pragma once
#include "persistence/records/GameBoosters.h"

namespace tumbro {

class Shop {
 public:
  virtual ~Shop() = default;

  virtual void Show(int32_t /*price that the player can't pay*/ = 0) {}
  virtual void ShowBooster(BoosterName) {}
  virtual int32_t PriceOf(BoosterName) const { return 0; }  // for as many as it sells at once
};

}  // namespace tumbro
