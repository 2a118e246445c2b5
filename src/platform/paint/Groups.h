// Components that change how everything below their node is shown.
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class FadeGroup : public Component {
 public:
  float alpha = 1;
  bool touchable = true;      // off: widgets below don't answer
  bool blocksTouches = true;  // off: fingers reach what lies behind

  static Type Describe();
  void Inherit(Look&) override;
};

// Shows only what lies inside the node's box.
class ClipBox : public Component {
 public:
  float margin = 0;  // local units around the box that still show

  static Type Describe();
  void Inherit(Look&) override;
};

// Lifts everything below over (or puts it under) other things of its canvas.
class SortingGroup : public Component {
 public:
  int layer = 0;   // added to the layer around it
  int canvas = 0;  // added to the canvas around it

  static Type Describe();
  void Inherit(Look&) override;
};

}  // namespace tumbro
