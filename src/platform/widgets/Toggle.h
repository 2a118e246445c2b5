#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/input/Touchable.h"
#include "platform/widgets/PressLook.h"

namespace tumbro {

// A switch. Its node's image shows the state.
class Toggle final : public Touchable {
 public:
  static Type Describe();

  bool on = false;  // writing it tells nobody; `Set` does
  std::string onSprite = "ui/toggle-on";
  std::string offSprite = "ui/toggle-off";
  std::vector<Action> changed;                      // wired in templates
  std::vector<std::function<void(bool)>> onChange;  // added in code
  std::string sound = "UIClickTapSubtle";

  void Set(bool);
  void Flip() { Set(!on); }

  void Pressed(const Pointer&) override;
  void Released(const Pointer&, bool inside) override;
  void Cancelled(const Pointer&) override;
  void BecameEnabled() override;
  void BecameDisabled() override;
  void Inherit(Look&) override;

 private:
  void ShowState();
  bool shown_ = false;
  PressLook look_;
};

}  // namespace tumbro
