// Where gems and boosters come from.
#pragma once
#include "persistence/records/GameBoosters.h"

namespace tumbro {

class Node;

class Shop {
 public:
  virtual ~Shop() = default;

  virtual void Show(int32_t /*price that the player can't pay*/ = 0) {}
  virtual void ShowBooster(BoosterName) {}
  virtual int32_t PriceOf(BoosterName) const { return 0; }  // for as many as it sells at once
  // They fly home from where they are seen. Who lacks the gems gets none, and the shop opens.
  virtual bool BuyBooster(BoosterName, Node& /*from*/) { return false; }
};

}  // namespace tumbro
