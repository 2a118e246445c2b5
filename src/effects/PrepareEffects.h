#pragma once

namespace tumbro {

class Templates;

// Gives the boosters and the winter their effects.
void PrepareEffects(Templates&);

}  // namespace tumbro
