#include "platform/application/Clipboard.h"

#include <SDL2/SDL.h>

#include "platform/base/Log.h"

namespace tumbro {

void Clipboard::Put(const std::string& text) {
  text_ = text;
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;  // a game that nobody sees
  if (SDL_SetClipboardText(text.c_str()) != 0) LogWarning(std::string("can't copy: ") + SDL_GetError());
}

}  // namespace tumbro
