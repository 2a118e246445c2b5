// Small animations that designers put on things. Whoever owns the thing plays them without knowing their kind.
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "toolkit/motion/TWEEN.h"

namespace tumbro {

class BaseAnimation : public Component {
 public:
  static Type Describe();

  Ref<TWEEN> tween;
  Ref<Node> animatedObject;

  virtual void ShowAnimation() = 0;
  virtual void Stop() {}
  virtual void Pause();  // and on again
  void DefineAnimatedObject(Node& t) { animatedObject = t; }
  void Initialize(Node& t);  // animates t, with a tween component of its own on it
};

// Setters for tracks: they read nothing but the node.
Setter ScaleOf(Node&);
Setter PositionOf(Node&);  // local
Setter WorldPositionOf(Node&);

}  // namespace tumbro
