#pragma once
#include "engine/state/SceneCommand.h"

namespace tumbro {

// The one way out of a game and of its results: nothing of it stays behind, and the loader opens what comes next.
void LeaveGame(SceneCommandEnum next, CommandReferrer from = CommandReferrer::None);

}  // namespace tumbro
