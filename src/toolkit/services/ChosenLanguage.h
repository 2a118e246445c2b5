// The language that the player has chosen in the settings goes before the device's.
#pragma once
#include <string>

namespace tumbro {

void UseChosenLanguage();
void ChooseLanguage(const std::string&);
std::string PlayersLanguage();  // whether or not the game has texts for it

}  // namespace tumbro
