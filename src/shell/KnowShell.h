#pragma once
namespace tumbro {

class Templates;

// What surrounds the games: the loader, the home screen, skins.
void KnowShell(Templates&);

}  // namespace tumbro
