// Where gems and boosters come from.
#pragma once
#include "persistence/records/GameBoosters.h"

namespace tumbro {

class Shop {
 public:
  virtual ~Shop() = default;

  virtual void Show() {}
  virtual void ShowBooster(BoosterName) {}
};

}  // namespace tumbro
