// A price and the button that pays it. While something is missing, the button only shows what.
#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <string>

#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "platform/widgets/Button.h"

namespace tumbro {

class PriceButton final : public Component {
 public:
  enum class Look {
    Next,     // the one thing to do
    Going,    // leads to it
    Waiting,  // something is missing
    Always    // it is always possible
  };

  static Type Describe();

  Ref<Node> price;
  Ref<Label> amount;
  Ref<Button> button;
  Ref<Label> label;

  void SetLook(Look, std::string text);
  void SetAction(std::function<void()>);
  void ShowPrice(int32_t needed, int32_t held);         // red while it is too high
  void ShowHeldAndPrice(int32_t needed, int32_t held);  // "80 / 120"
  void ShowUnsatisfiedAnimation();                      // not when more is held than needed
  void Click() { button->Click(); }

 private:
  int32_t needed_ = 0, held_ = 0;
};

// Shakes what is missing.
void ShakeMissing(Node&);

}  // namespace tumbro
