// Pans what it stands on, mostly a camera, with one finger along one axis. The node needs `Gestures` of its own.
#pragma once
#include "platform/base/Describe.h"
#include "platform/base/Event.h"
#include "platform/input/Colliders.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class TBPan_Custom final : public Component {
 public:
  static Type Describe();

  float sensitivity = .1f;        // world units for a pixel
  float smoothSpeed = 10;         // 0: jumps
  Ref<BoxCollider> moveArea;      // never further than that
  Ref<BoxCollider> softMoveArea;  // let go outside of it, it comes back
  bool isHorizontal = true;       // else it moves upright

  Event<TBPan_Custom&, Vec2> OnPan;  // how far

  void TeleportTo(Vec2);
  void FlyTo(Vec2);
  bool IsInsideSoftBoundary(Vec2) const;

  void Started() override;
  void Update() override;

 private:
  void Follow(Vec2 finger);
  void ReturnToSoftArea();

  Vec2 idealPos_;
  float tempSmoothSpeed_ = 0;
};

}  // namespace tumbro
