#pragma once
#include <array>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "toolkit/motion/TWEEN.h"

namespace tumbro {

// A panel that slides in and out at its parent's right edge, or its left one; the other way round for Arabs.
class UISideMenu : public Component {
 public:
  enum class Direction {
    inside,   // open, it lies inside its parent
    outside,  // open, it has slid out over the edge, all but a margin
  };
  enum class State { open, close, OnOpening, Oncloseing };

  static Type Describe();

  Direction direction = Direction::inside;
  bool left = false;
  float smallXoffset = 30;  // margin of the open position
  float duration = .3f;

  void Open() { Slide(true); }
  void Close() { Slide(false); }
  void OpenImmediately() { Jump(true); }
  void CloseImmediately() { Jump(false); }
  bool CheckState(State s) const { return myState == s; }

  void Started() override;  // closed

 private:
  float InsetFor(bool open) const;
  void Place(float inset);
  void Slide(bool open);
  void Jump(bool open);

  State myState = State::close;
  float Ycopy = 0;  // the present distance from the edge, positive inside
  Ref<TWEEN> tween;
};
inline auto Names(UISideMenu::Direction*) {
  return std::array{"inside", "outside"};
}

}  // namespace tumbro
