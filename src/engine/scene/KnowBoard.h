#pragma once

namespace tumbro {

class Templates;

// Lets templates use what the board is made of.
void KnowBoard(Templates&);

}  // namespace tumbro
