/*
 * Gives the small animations their common fields and operations, and tracks the setters that move
 * or scale a node.
 */
#include "toolkit/animations/BaseAnimation.h"

namespace tumbro {

Type BaseAnimation::Describe() {
  return Described<BaseAnimation>("BaseAnimation", {Field("animatedObject", &BaseAnimation::animatedObject)},
                                  {Operation("ShowAnimation", &BaseAnimation::ShowAnimation),
                                   Operation("Stop", &BaseAnimation::Stop), Operation("Pause", &BaseAnimation::Pause)});
}

void BaseAnimation::Pause() {
  // Switches to the opposite, so a second call goes on again; without a tween nothing happens.
  if (tween) tween->SetEnabled(!tween->Enabled());
}

void BaseAnimation::Initialize(Node& t) {
  tween = t.Add<TWEEN>();
  animatedObject = t;
}

Setter ScaleOf(Node& node) {
  // The setter holds a reference, so it must not be called after the node is gone.
  return [&node](Vec3 v) { node.place.scale = v; };
}

Setter PositionOf(Node& node) {
  return [&node](Vec3 v) { node.place.position = v; };
}

Setter WorldPositionOf(Node& node) {
  return [&node](Vec3 v) { node.SetWorldPosition(v); };
}

}  // namespace tumbro
