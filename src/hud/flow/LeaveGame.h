#pragma once
#include "engine/GameNews.h"
#include "engine/state/SceneCommand.h"

namespace tumbro {

// The one way out of a game and of its results: nothing of it stays behind, and the loader opens what comes next.
void LeaveGame(SceneCommandEnum next, CommandReferrer from = CommandReferrer::None);

// Before it, in the middle of a game that shall not go on another day. What it has earned is paid.
void GiveUpGame(GameEnd::Reason);

}  // namespace tumbro
