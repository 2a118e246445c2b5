#pragma once

namespace tumbro {

void PreparePersistence();

// A step of its own once all folders are prepared: the player's records, then the trusted time and the game's servers.
void LoadPlayer();

}  // namespace tumbro
