// Looks at the world from its node's place. Screen points are pixels from the lower left corner.
#pragma once
#include <cstdint>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class Camera : public Component {
 public:
  float halfHeight = 5;           // world units from the middle of the screen to its top
  uint32_t layers = 0xffffffff;   // one bit for each node layer it shows
  int order = 0;                  // later ones paint over earlier ones
  Colour background{0, 0, 0, 0};  // clears the screen first unless fully transparent

  static Type Describe();
  static Camera* Main();                 // the first that is enabled; nullptr without any
  static const Camera* Of(const Node&);  // the one that shows it last, and so on top

  Vec2 ToWorld(Vec2 screen) const;
  Vec2 ToScreen(Vec2 world) const;
  Box View() const;  // the world box it covers, if it isn't turned
  // From the world to screen points.
  Matrix Projection() const;

  void BecameEnabled() override;
  void BecameDisabled() override;
};

}  // namespace tumbro
