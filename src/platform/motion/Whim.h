#pragma once
#include "platform/base/Random.h"

namespace tumbro {

// Chance for looks alone: blinks and sparks draw from it, so they never change how a game goes.
struct Whim : Random {
  Whim() : Random(5) {}
};

}  // namespace tumbro
