// The unit of energy that a level takes, and that a won one gives back.
#pragma once
#include <cstdint>

namespace tumbro {

class LevelEnergy {
 public:
  bool Use();       // saved at once. False: there is none left
  void GiveBack();  // whoever calls saves the player with what was won

 private:
  int32_t playerEnergyBeforeStart_ = 0;
};

}  // namespace tumbro
