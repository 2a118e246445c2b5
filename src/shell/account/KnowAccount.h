#pragma once
namespace tumbro {

class Templates;

// The panels about the player's records on the game server.
void KnowAccount(Templates&);

}  // namespace tumbro
