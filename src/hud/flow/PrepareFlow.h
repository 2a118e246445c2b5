#pragma once

namespace tumbro {

class Templates;

// Puts pause, revival and the end of a game behind all that asks for them.
void PrepareFlow(Templates&);

}  // namespace tumbro
