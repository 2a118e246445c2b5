// Drags a camera over a scene with one finger. The view never leaves the hard area; let go, it coasts on and eases back
// into the soft area. Speeds are per frame of a sixtieth of a second.
#pragma once
#include <deque>

#include "platform/base/Describe.h"
#include "platform/motion/Frames.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

struct Pointer;

class Scrollviewer : public Component {
 public:
  struct ActiveAxis {
    static Type Describe();
    bool x = true, y = true;
  };
  struct Boundary {
    static Type Describe();
    Ref<Node> bottomLeftOfArea, TopRightOfArea;
  };

  static Type Describe();

  ActiveAxis activeAxis;
  Boundary hardBoundary;
  Boundary softBoundary;
  float MouseFollowUpSpeed = .4f;            // share of the way to the finger
  float SoftMovementAfterReleasing = .8f;    // the more, the further it coasts
  float SpeedOfGettingBackToSoftArea = .5f;  // half of it is the share of the way back

  void Started() override;
  void BecameEnabled() override { dragStart = false; }
  void Update() override;

 protected:
  virtual void OnDragStart();
  void ResetDragStart() { dragStart = false; }
  void FindCameraSize();

  float heightCamera = 0, widthCamera = 0;  // what the view shows; 0: as the main camera does

 private:
  Vec2 TouchInWorld(const Pointer&) const;
  Box RoomOf(const Boundary&) const;  // for the view's middle
  void CheckSoftArea();
  void Drag(const Pointer&);
  bool MoveCamera(Vec2 to);  // false: the hard area held it back
  bool Coast();
  void Return();
  Vec2 ReleaseVelocity() const;

  bool fitsCamera_ = false;  // also when the screen changes
  float MaintainMovement = 0;
  Vec2 eye_;  // where the camera stood when the touches' world was fixed
  bool dragStart = false;
  bool dragging = false;
  Vec2 startPointMouseInword;
  Vec2 startPointOfCamera;
  std::deque<Vec2> velocities;  // of the last whole frames
  WholeFrames wholeFrames_;
  float frames_ = 1;  // that have passed since the last step
  Vec2 preDes;
  Vec2 velocityOnRelease;
  bool requiredCheckSoftArea = false;
};

// From the way of the last frames, oldest first: what goes against the main direction doesn't count, late frames count
// more.
float ReleaseSpeed(const std::deque<Vec2>& ways, float Vec2::*axis);

}  // namespace tumbro
