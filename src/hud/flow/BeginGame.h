#pragma once
namespace tumbro {

// Whatever opened the game has gone: the bricks may move, and the clock of a timed game runs.
void BeginGame();

}  // namespace tumbro
