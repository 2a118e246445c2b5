#pragma once

namespace tumbro {

class Templates;

// Lets templates use the screens that follow a game.
void KnowResults(Templates&);

}  // namespace tumbro
