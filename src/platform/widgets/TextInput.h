#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/input/Keyboard.h"
#include "platform/input/Touchable.h"

namespace tumbro {

class Label;

// One line of text that the player types, after a tap on it. A text longer than its label slides along with the caret:
// a ClipBox around the label hides the rest.
class TextInput final : public Touchable, public Typist {
 public:
  static Type Describe();

  std::string text;               // UTF-8; writing it tells nobody
  int limit = 0;                  // letters; 0: endless
  Ref<Label> label;               // shows the text; empty: the first one below
  Ref<Node> caret;                // stands, blinking, where the next letter goes; a child of the label's node
  Ref<Node> hint;                 // shown while there is no text
  std::vector<Action> submitted;  // wired in templates: Enter was pressed
  std::vector<std::function<void(const std::string&)>> onSubmit;
  std::vector<std::function<void(const std::string&)>> onChange;  // every letter

  void Focus();
  void Leave();
  void Submit();
  bool IsTyping() const;

  void Released(const Pointer&, bool inside) override;
  void Typed(std::string_view utf8) override;
  void KeyPressed(EditKey) override;
  void StoppedTyping() override;
  void BecameEnabled() override;
  void BecameDisabled() override;
  void Update() override;

 private:
  void Change(size_t from, size_t to, std::string_view by);
  void Show();
  void PlaceCaret(Label&);
  void Slide(Label&, float caret);

  size_t cursor_ = 0;  // in bytes
  double since_ = 0;   // the caret's last move
  float slid_ = 0;     // how far the label stands to the left of its place
  std::string shown_;
};

}  // namespace tumbro
