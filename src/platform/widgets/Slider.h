#pragma once
#include <algorithm>
#include <functional>
#include <vector>

#include "platform/input/Touchable.h"

namespace tumbro {

// A value between two ends, dragged along the node's width; with `interactable` off it is a progress bar, and fingers
// reach what lies behind.
class Slider final : public Touchable {
 public:
  static Type Describe();

  float value = 0;  // writing it tells nobody; `Set` does
  float minimum = 0, maximum = 1;
  bool whole = false;           // whole numbers only
  Ref<Node> fill;               // shows the share: by its image's fill when that is linear or radial, else by its width
  Ref<Node> handle;             // moves along
  std::vector<Action> changed;  // wired in templates
  std::vector<std::function<void(float)>> onChange;  // added in code

  float Value() const;  // never outside the two ends
  float Normalised() const { return maximum == minimum ? 0 : (Value() - minimum) / (maximum - minimum); }
  void Set(float);
  void SetNormalised(float share) { Set(Mix(minimum, maximum, share)); }

  void Pressed(const Pointer& pointer) override { Dragged(pointer); }
  void Dragged(const Pointer&) override;
  bool WantsDrag(const Pointer&) const override;
  bool Covers(Vec2 world, const Look& look) const override { return interactable && Touchable::Covers(world, look); }
  void BecameEnabled() override { Show(); }
  void Inherit(Look&) override;

 private:
  void Show();
  float shown_ = -1;
};

}  // namespace tumbro
