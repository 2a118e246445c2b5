#pragma once

namespace tumbro {

class Templates;

// Puts the game screen's display behind all that writes to it.
void PrepareDisplay(Templates&);

}  // namespace tumbro
