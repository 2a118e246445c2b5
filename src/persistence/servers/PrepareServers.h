#pragma once
namespace tumbro {

// The trusted time and the game's servers. The player's records must be loaded.
void PrepareServers();

}  // namespace tumbro
