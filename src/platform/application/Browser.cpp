#include "platform/application/Browser.h"

#include <SDL2/SDL.h>

#include "platform/application/Display.h"
#include "platform/base/Log.h"

namespace tumbro {

void Browser::Open(const std::string& address) {
  std::string place = address.substr(0, address.find('?'));  // a letter's text names the device
  LogInfo("opens " + place);
  if (IsUnseen(SDL_GetCurrentVideoDriver())) return;
  if (SDL_OpenURL(address.c_str()) != 0) LogWarning("can't open " + place + ": " + SDL_GetError());
}

}  // namespace tumbro
