#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Canvas.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Fits the game screen to any shape: the camera shows the whole monster, and the canvases keep the board's measure.
class GameView final : public Component {
 public:
  static Type Describe();

  std::vector<Ref<Canvas>> canvases;
  Ref<Node> ground;                 // at least as wide as the view, its top stays where it is
  Ref<Node> leftEdge, rightEdge;    // stand at the view's sides
  std::vector<Ref<Node>> tallOnly;  // fill room that only tall screens have

  static float HalfHeight(float ratio);  // of the camera, for a screen of that height / width

  void Created() override { Fit(); }
  void Update() override { Fit(); }

 private:
  void Fit();
  float ratio_ = 0;
};

}  // namespace tumbro
