#pragma once
#include <typeinfo>

#include "platform/base/Describe.h"
#include "platform/input/Pointers.h"
#include "platform/scene/Component.h"
#include "platform/scene/Look.h"

namespace tumbro {

// Answers the finger. The topmost one under it gets the press and everything that follows; others stay untouched.
// By itself it does nothing but keep presses from what lies behind: the floor of a dialog.
class Touchable : public Component {
 public:
  static Type Describe();

  bool interactable = true;  // else it swallows presses
  float reach = 0;           // answers that far outside its box, in local units

  virtual void Pressed(const Pointer&) {}
  virtual void Dragged(const Pointer&) {}
  virtual void Released(const Pointer&, bool /*inside*/) {}
  virtual void Cancelled(const Pointer&) {}  // taken over, hidden, or the screen was left

  // Once the finger has travelled: true takes the drag, also from a widget inside this one.
  virtual bool WantsDrag(const Pointer&) const { return false; }
  // True takes a press from the widget inside this one that it was meant for: a list that still rolls.
  virtual bool WantsPress(const Pointer&) const { return false; }
  virtual bool Wheeled(float /*notches*/) { return false; }  // true: used, nobody outside it gets the turn

  // Its colliders decide, if it has any; else its box.
  virtual bool Covers(Vec2 world, const Look&) const;
  bool CoversNow(Vec2 world) const;

  // Buttons come and go beside others, a floor with all that lies on it: then nothing answers until the player can have
  // seen it.
  bool IsFloor() const { return typeid(*this) == typeid(Touchable); }
  void BecameEnabled() override;
  void BecameDisabled() override;
};

}  // namespace tumbro
