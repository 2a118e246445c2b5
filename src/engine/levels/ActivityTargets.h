// What an event of the board counts for in an activity level.
#pragma once
#include <vector>

#include "engine/levels/NewRows.h"
#include "engine/rules/Clearing.h"

namespace tumbro {

// A feature that goes, a brick that goes, or both: first the brick with what it still wears, then the bare one. Asked
// before the brick's record is forgotten.
std::vector<Brick> TargetsClearedBy(const BoardEvent&, const Board&);

}  // namespace tumbro
