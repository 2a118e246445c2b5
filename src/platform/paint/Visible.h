// What can be seen and tinted: tweens and effects recolour any of them alike.
#pragma once
#include "platform/base/Describe.h"
#include "platform/base/Geometry.h"
#include "platform/scene/Component.h"

namespace tumbro {

class Visible : public Component {
 public:
  Colour colour;

  static Type Describe() { return Described<Visible>("Visible", {Field("colour", &Visible::colour)}); }
};

}  // namespace tumbro
