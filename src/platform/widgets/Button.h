#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/input/Touchable.h"
#include "platform/widgets/PressLook.h"

namespace tumbro {

class Button final : public Touchable {
 public:
  static Type Describe();

  std::vector<Action> clicked;                 // wired in templates
  std::vector<std::function<void()>> onClick;  // added in code; may be replaced at any time
  std::string sound = "UIClickTapSubtle";      // when pressed; empty: none
  bool bySlide = false;                        // a slide that begins on it does as well as a tap

  void Click();  // as if it had been tapped, whether it is interactable or not

  void Pressed(const Pointer&) override;
  void Dragged(const Pointer&) override;
  void Released(const Pointer&, bool inside) override;
  void Cancelled(const Pointer&) override;
  void BecameDisabled() override;
  void Inherit(Look&) override;

 private:
  PressLook look_;
};

}  // namespace tumbro
