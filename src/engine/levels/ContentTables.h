// The tables that ship with the game, in content/data. A table that can't be read throws.
#pragma once
#include "engine/levels/SpecialLevels.h"

namespace tumbro {

Levels GetLevels();
ChLevels GetChLevels();
ActivityLevels GetActivityLevels();

}  // namespace tumbro
