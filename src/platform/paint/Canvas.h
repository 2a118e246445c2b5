// A sheet over the camera's view, in the same world: widgets lie on it, measured in art pixels. Its node takes the
// screen's size in those, so anchors of the nodes below refer to the screen.
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class Camera;

class Canvas : public Component {
 public:
  Vec2 reference{1080, 1920};  // the screen that the layout was made for
  float match = 0;             // 0: the reference's width always fits; 1: its height; between: a blend of both
  bool expand = false;         // the whole reference always fits, whatever `match` says
  int order = 1;               // sorting; the world itself has 0
  Ref<Camera> camera;          // empty: the main one

  static Type Describe();

  // Screen pixels one art pixel takes.
  float PixelsPerUnit() const;
  // Puts the node over the view. Happens by itself every frame and with every change of the screen.
  void Fit();

  void BecameEnabled() override;
  void BecameDisabled() override;
  void Inherit(Look&) override;
};

}  // namespace tumbro
