// The unit of energy that a level takes. A won one gives it back, and so does one that the game's end has cut short.
#pragma once
#include <cstdint>

namespace tumbro {

class LevelEnergy {
 public:
  void Init();  // gives back what the last run's level took, if that never ended

  bool Use();       // saved at once. False: there is none left
  void GiveBack();  // whoever calls saves the player with what was won
  void Spend();     // the level is lost or left; nothing happens when there is none
  bool LevelRuns() const { return levelRuns_; }

 private:
  int32_t playerEnergyBeforeStart_ = 0;
  bool levelRuns_ = false;  // and a file tells the next start
};

}  // namespace tumbro
