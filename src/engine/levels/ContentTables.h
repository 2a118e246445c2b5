// The tables that ship with the game, in content/data. A table that can't be read throws.
#pragma once
#include "engine/levels/LevelTable.h"

namespace tumbro {

Levels GetLevels();

}  // namespace tumbro
