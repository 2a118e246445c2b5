// Which scene comes next.
#pragma once
#include <string>

namespace tumbro {

// Carries out the command in `GameData`, or finds out where the player goes on. Always names a scene that exists.
std::string TakeNextScene();

}  // namespace tumbro
