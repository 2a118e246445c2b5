#pragma once
#include <SDL2/SDL.h>

#include <string_view>

namespace tumbro {

// Whether a video driver of that name paints for nobody. Without a display SDL takes such a one unasked.
inline bool IsUnseen(const char* driver) {
  std::string_view name = driver ? driver : "offscreen";
  return name == "offscreen" || name == "dummy" || name == "evdev";
}

// By whoever started the program: for tests and pictures.
inline bool AskedForUnseen() {
  const char* driver = SDL_GetHint(SDL_HINT_VIDEODRIVER);
  return driver && IsUnseen(driver);
}

}  // namespace tumbro
