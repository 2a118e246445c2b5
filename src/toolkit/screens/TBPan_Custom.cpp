/*
 * Lets a finger's drag shift a wished-for place, which is held in the hard area, and moves the
 * node towards it by a share each frame. Update keeps the order: drag, hard limit, return to the
 * soft area when no finger drags, then the step. The wished-for place and the speed are shared
 * state: returning overwrites the speed, and the next drag puts back the one that Started kept.
 */
#include "toolkit/screens/TBPan_Custom.h"

#include <algorithm>
#include <string>

#include "platform/base/Log.h"
#include "platform/input/Gestures.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

Box BoundsOf(const BoxCollider& area) {
  Outline outline = area.InWorld();
  Vec2 low = outline.centre - outline.half, high = outline.centre + outline.half;
  return {low.x, low.y, high.x, high.y};
}

}  // namespace

Type TBPan_Custom::Describe() {
  using P = TBPan_Custom;
  return Described<P>(
      "TBPan_Custom",
      {Field("sensitivity", &P::sensitivity), Field("smoothSpeed", &P::smoothSpeed), Field("moveArea", &P::moveArea),
       Field("softMoveArea", &P::softMoveArea), Field("isHorizontal", &P::isHorizontal)},
      {Operation("TeleportTo", &P::TeleportTo), Operation("FlyTo", &P::FlyTo)});
}

void TBPan_Custom::Started() {
  idealPos_ = node->WorldPosition();
  tempSmoothSpeed_ = smoothSpeed;
  if (node->Get<Gestures>()) return;
  LogWarning("No drag recognizer found on " + node->name + ". Disabling TBPan.");
  SetEnabled(false);
}

void TBPan_Custom::Update() {
  auto* gestures = node->Get<Gestures>();
  const DragGesture* drag = gestures ? gestures->Drag() : nullptr;
  if (drag && drag->finger.delta != Vec2()) Follow(drag->finger.delta);
  if (moveArea) {
    Box hard = BoundsOf(*moveArea);
    idealPos_ = {std::clamp(idealPos_.x, hard.left, hard.right), std::clamp(idealPos_.y, hard.bottom, hard.top)};
  }
  if (!drag) ReturnToSoftArea();
  Vec2 now = node->WorldPosition();
  Vec2 target = isHorizontal ? Vec2{idealPos_.x, now.y} : Vec2{now.x, idealPos_.y};
  // At speed 10 a frame of 1/60 s covers a sixth of the way; one of .2 s would give 2, which the
  // clamp cuts to 1 so that it can't overshoot.
  float share = smoothSpeed > 0 ? std::clamp(node->world.clock.delta * smoothSpeed, 0.f, 1.f) : 1;
  node->SetWorldPosition(Mix(now, target, share));
}

void TBPan_Custom::Follow(Vec2 finger) {
  smoothSpeed = tempSmoothSpeed_;
  Matrix turned = Placed({}, node->ToWorld().Degrees(), {1, 1});
  // The drag is turned as the node is and then subtracted, so the scene goes with the finger: 20
  // pixels to the right at .1 shift the wish of an unturned node 2 units to the left.
  Vec2 move = turned * finger * sensitivity;
  idealPos_ -= move;
  OnPan.Raise(*this, move);
}

void TBPan_Custom::ReturnToSoftArea() {
  constexpr float speed = 10;
  if (!softMoveArea) return;
  Box soft = BoundsOf(*softMoveArea);
  float x = node->WorldPosition().x;
  if (x > soft.left && x < soft.right) return;
  smoothSpeed = speed;
  idealPos_ = x >= soft.right ? Vec2{soft.right, soft.top} : Vec2{soft.left, soft.bottom};
}

void TBPan_Custom::TeleportTo(Vec2 place) {
  // Both are set, or the next Update would glide back to the old place.
  idealPos_ = place;
  node->SetWorldPosition(place);
}

void TBPan_Custom::FlyTo(Vec2 place) {
  idealPos_ = place;
}

bool TBPan_Custom::IsInsideSoftBoundary(Vec2 place) const {
  if (!softMoveArea) return true;
  Box soft = BoundsOf(*softMoveArea);
  bool right = place.x<soft.right, left = place.x> soft.left;
  LogInfo(std::string("Right bound = ") + (right ? "True" : "False"));
  LogInfo(std::string("Left bound = ") + (left ? "True" : "False"));
  return right && left;
}

}  // namespace tumbro
