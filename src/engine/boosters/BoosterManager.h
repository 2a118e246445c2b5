// The player's stock of boosters.
#pragma once
#include <cstdint>

#include "persistence/records/GameBoosters.h"

namespace tumbro {

class BoosterManager {
 public:
  // A booster takes effect. Its effect lowers the stock when it ends.
  void UseBooster(BoosterName);

  // False: there aren't enough gems.
  bool BuyBooster(BoosterName, int amount, int gemToSpend);
  void UnlockBooster(BoosterName);
  // One of each that has run out and whose wait is over.
  void TrackBoosterRefill(GameBoosters);
};

}  // namespace tumbro
