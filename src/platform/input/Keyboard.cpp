/*
 * Passes text and editing keys to the one component that listens, and letters released to
 * everybody else's shortcuts when none does. `ListenWith` changes the listener and switches SDL's
 * text input along with it.
 */
#include "platform/input/Keyboard.h"

#include <SDL2/SDL.h>

#include <string>
#include <utility>

namespace tumbro {

Typist* Keyboard::Listener() const {
  Component* listener = listener_.Get();
  // A listener that isn't running counts as nobody, but keeps its place.
  return listener && listener->Running() ? dynamic_cast<Typist*>(listener) : nullptr;
}

bool Keyboard::Type(std::string_view utf8) {
  Typist* listener = Listener();
  if (listener) listener->Typed(utf8);
  return listener;
}

bool Keyboard::Press(EditKey key) {
  Typist* listener = Listener();
  if (listener) listener->KeyPressed(key);
  return listener;
}

void Keyboard::Release(char letter) {
  if (!Listener()) letterReleased.Raise(letter);
}

void Keyboard::ListenWith(Component* next) {
  Ref<Component> before = std::exchange(listener_, next);
  if (before == listener_) return;
  if (auto* typist = dynamic_cast<Typist*>(before.Get())) typist->StoppedTyping();
  // Without SDL's video only the listener changes.
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  if (next) {
    SDL_StartTextInput();
  } else {
    SDL_StopTextInput();
  }
}

}  // namespace tumbro
