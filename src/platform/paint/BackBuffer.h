#pragma once
#include <SDL2/SDL.h>

namespace tumbro {

// What lies where the next picture is painted: the one that was shown so many pictures ago. 0: nothing to rely on.
int AgeOfBackBuffer(SDL_Renderer*);

}  // namespace tumbro
