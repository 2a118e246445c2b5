// One of the three boosters at work. The board and the clock stand still between `Begin` and `End`.
#pragma once
#include "persistence/records/GameBoosters.h"
#include "platform/scene/Node.h"

namespace tumbro {

struct BoosterUse {
  BoosterName booster;
  const char* error;  // the text when it finds nothing to do

  void Refuse() const;  // costs nothing
  Node& Begin() const;  // gives the booster's figure, as the chosen skin has it
  void Spend() const;   // the stock and the changed board are saved together
  void End() const;
};

// Puts a booster's figure onto the button from which it sets out.
Node& SetOut(BoosterName);

}  // namespace tumbro
