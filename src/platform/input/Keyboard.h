// Typing. One thing at a time listens; the window's text input is on only meanwhile.
#pragma once
#include <string_view>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

namespace tumbro {

enum class EditKey { Left, Right, Home, End, Backspace, Delete, Enter, Escape };

class Typist {  // a component that can be typed into is one as well
 public:
  virtual ~Typist() = default;
  virtual void Typed(std::string_view utf8) = 0;
  virtual void KeyPressed(EditKey) = 0;
  virtual void StoppedTyping() = 0;
};

class Keyboard {
 public:
  // Fed by the window or by the driver. False: nobody listens, the key means what it always means.
  bool Type(std::string_view utf8);
  bool Press(EditKey);
  void Release(char letter);

  Event<char> letterReleased;  // while nobody types: for shortcuts

  void ListenWith(Component* typist);  // nullptr: nobody
  Typist* Listener() const;
  bool Hears(const Component& typist) const { return listener_.Get() == &typist; }

 private:
  Ref<Component> listener_;
};

}  // namespace tumbro
