#pragma once

namespace tumbro {

class Templates;

// Puts the game behind all that asks for it, and lets templates use its parts.
void PreparePlay(Templates&);

}  // namespace tumbro
