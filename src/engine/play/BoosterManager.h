// The player's stock of boosters.
#pragma once
#include <cstdint>

#include "persistence/records/GameBoosters.h"

namespace tumbro {

class BoosterManager {
 public:
  // A booster takes effect. Its effect lowers the stock when it ends.
  void UseBooster(BoosterName);

  // Whoever sells looks at the wallet first.
  void BuyBooster(BoosterName, int amount, int gemToSpend);
  void UnlockBooster(BoosterName);
};

}  // namespace tumbro
