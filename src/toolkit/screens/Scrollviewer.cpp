/*
 * Moves its node, the camera's, against the finger and lets it glide on after the release. Update
 * chooses one course a frame: a new touch sets the starting points, a held one drags, a lifted one
 * turns the gathered velocities into a release velocity. Without a touch the node coasts until it
 * is slow or meets the hard boundary, then eases back into the soft one. Both boundaries are
 * narrowed by half the camera's size, so that size must be known first.
 */
#include "toolkit/screens/Scrollviewer.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Screen.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr float thresholdForStart = .1f;
constexpr size_t howManyFramesMustConsiderForVelocity = 4;
// Serves both as the speed at which coasting ends and as the distance at which the way back is
// finished in one step.
constexpr float still = .01f;

// The upper end wins where the room is smaller than nothing.
float Clamp(float value, float low, float high) {
  return value > high ? high : std::max(value, low);
}
Vec2 Clamp(Vec2 p, const Box& room) {
  return {Clamp(p.x, room.left, room.right), Clamp(p.y, room.bottom, room.top)};
}

}  // namespace

Type Scrollviewer::ActiveAxis::Describe() {
  return Described<ActiveAxis>("ActiveAxis", {Field("x", &ActiveAxis::x), Field("y", &ActiveAxis::y)});
}

Type Scrollviewer::Boundary::Describe() {
  return Described<Boundary>("Boundary", {Field("bottomLeftOfArea", &Boundary::bottomLeftOfArea),
                                          Field("TopRightOfArea", &Boundary::TopRightOfArea)});
}

Type Scrollviewer::Describe() {
  using S = Scrollviewer;
  return Described<S>("Scrollviewer",
                      {Field("activeAxis", &S::activeAxis), Field("hardBoundary", &S::hardBoundary),
                       Field("softBoundary", &S::softBoundary), Field("MouseFollowUpSpeed", &S::MouseFollowUpSpeed),
                       Field("SoftMovementAfterReleasing", &S::SoftMovementAfterReleasing),
                       Field("SpeedOfGettingBackToSoftArea", &S::SpeedOfGettingBackToSoftArea),
                       Field("heightCamera", &S::heightCamera), Field("widthCamera", &S::widthCamera)});
}

void Scrollviewer::Started() {
  // The share of speed that one frame of coasting keeps. For settings from 0 to 1 the factor .95
  // holds it below 1, which Coast needs, as it divides by 1 minus this.
  MaintainMovement = std::pow(SoftMovementAfterReleasing, .4f) * .95f;
  eye_ = node->WorldPosition();
  // Sizes that were set by hand stay; otherwise Update measures the camera anew each frame.
  fitsCamera_ = heightCamera == 0 && widthCamera == 0;
  if (fitsCamera_) FindCameraSize();
  CheckSoftArea();
}

void Scrollviewer::FindCameraSize() {
  auto* camera = Camera::Main();
  if (!camera) return;
  heightCamera = 2 * camera->halfHeight;
  widthCamera = heightCamera / The<Screen>().Ratio();
}

// Where the camera's middle may be so that its view stays within the area: an area from 0 to 20
// and a camera 8 wide leave 4 to 16.
Box Scrollviewer::RoomOf(const Boundary& area) const {
  Vec2 half{widthCamera / 2, heightCamera / 2};
  Vec2 low = area.bottomLeftOfArea->WorldPosition() + half, high = area.TopRightOfArea->WorldPosition() - half;
  return {low.x, low.y, high.x, high.y};
}

void Scrollviewer::CheckSoftArea() {
  Vec2 p = node->WorldPosition();
  Box room = RoomOf(softBoundary);
  // Can hold only where left exceeds right, that is, where the area is narrower than the view.
  if (p.x > room.right && p.x < room.left) {
    activeAxis.x = false;
    LogError("The soft area is smaller than camera size in X axis, so camera does not have any movement");
  } else if (p.y > room.top && p.y < room.bottom) {
    activeAxis.y = false;
    LogError("The soft area is smaller than camera size in Y axis, so camera does not have any movement");
  }
}

// As if the camera had never moved: else the finger's place would run away with it.
Vec2 Scrollviewer::TouchInWorld(const Pointer& touch) const {
  return Pointers::ToWorld(touch.position) - node->WorldPosition() + eye_;
}

void Scrollviewer::Update() {
  if (!activeAxis.x && !activeAxis.y) return;
  if (fitsCamera_) FindCameraSize();
  frames_ = FramesIn(node->world.clock.realDelta);
  const Pointer* touch = The<Pointers>().First();
  if (touch && touch->phase == Pointer::Phase::Began) return OnDragStart();
  // Has to come before Drag: past this point a started drag is sure to have a touch to
  // dereference.
  if (dragStart && (!touch || !touch->Down())) {
    dragStart = dragging = false;
    // Read before the samples are cleared.
    velocityOnRelease = ReleaseVelocity();
    velocities.clear();
    return;
  }
  if (dragStart) return Drag(*touch);
  // Return gets its turn in the same frame in which coasting ends.
  if (!Coast()) Return();
}

void Scrollviewer::OnDragStart() {
  const Pointer* touch = The<Pointers>().First();
  if (!touch) return;
  startPointMouseInword = TouchInWorld(*touch);
  // preDes starts here too, so the first velocity sample measures the finger's way and not a jump
  // from the last drag.
  startPointOfCamera = preDes = node->WorldPosition();
  dragStart = true;
  dragging = false;
  velocityOnRelease = {};
  velocities.clear();
  wholeFrames_ = {};
  // Until a first drag sets this, Return leaves the camera where it is.
  requiredCheckSoftArea = true;
}

void Scrollviewer::Drag(const Pointer& touch) {
  Vec2 active{activeAxis.x ? 1.f : 0.f, activeAxis.y ? 1.f : 0.f};
  // Start minus present, so the world sticks to the finger: 2 to the right moves the camera 2 to
  // the left. An axis that is off is multiplied by 0.
  Vec2 way = (startPointMouseInword - TouchInWorld(touch)) * active;
  // Stays true for the rest of the drag, even if the finger comes back to where it began.
  if (std::abs(way.x) > thresholdForStart || std::abs(way.y) > thresholdForStart) dragging = true;
  Vec2 target = startPointOfCamera + way;
  if (wholeFrames_.Begins(frames_)) {
    if (velocities.size() == howManyFramesMustConsiderForVelocity) velocities.pop_front();
    velocities.push_back({});
  }
  // Needs an entry, which is why OnDragStart resets wholeFrames_ together with velocities.
  Vec2& velocity = velocities.back();
  // Measured on the target, not on the camera that lags behind it. The weight makes an entry a
  // mean of the frames that share it.
  velocity = Mix(velocity, (target - preDes) / frames_, frames_ / wholeFrames_.Gathered());
  preDes = target;
  Vec2 now = node->WorldPosition();
  if (dragging) MoveCamera(Mix(now, target, ShareGone(MouseFollowUpSpeed, frames_)));
}

bool Scrollviewer::MoveCamera(Vec2 to) {
  Vec2 allowed = Clamp(to, RoomOf(hardBoundary));
  node->SetWorldPosition(allowed);
  // False tells Coast that the hard boundary cut the way short; the camera has moved as far as
  // allowed.
  return allowed == to;
}

// A mean of the samples in the commoner direction, in which later ones weigh more. 1, 2, -1, 3
// gives (1 + 4 + 9) / 6, about 2.3.
float ReleaseSpeed(const std::deque<Vec2>& ways, float Vec2::*axis) {
  auto forward = std::count_if(ways.begin(), ways.end(), [&](Vec2 way) { return way.*axis > 0; });
  auto back = std::count_if(ways.begin(), ways.end(), [&](Vec2 way) { return way.*axis < 0; });
  float sign = back > forward ? -1 : 1, sum = 0, weights = 0;
  size_t matches = 0;
  for (Vec2 way : ways) {
    if (way.*axis * sign <= 0) continue;
    ++matches;
    sum += way.*axis * float(matches);
    weights += float(matches);
  }
  // At least half must agree: 0, 0, 0, 4 gives 0, so a single jerk doesn't fling the camera. No
  // samples give 0 as well.
  return matches > 0 && 2 * matches >= ways.size() ? sum / weights : 0;
}

Vec2 Scrollviewer::ReleaseVelocity() const {
  return {ReleaseSpeed(velocities, &Vec2::x), ReleaseSpeed(velocities, &Vec2::y)};
}

bool Scrollviewer::Coast() {
  if (velocityOnRelease.Length() < still) return false;
  float left = std::pow(MaintainMovement, frames_);
  // The sum of the shrinking steps of all frames passed, so a slow display coasts as far as a
  // quick one. Keeping .9 over 2 frames gives .19 / .1 = 1.9, the same as 1 + .9.
  Vec2 way = velocityOnRelease * ((1 - left) / (1 - MaintainMovement));
  if (MoveCamera(node->WorldPosition() + way)) {
    velocityOnRelease = velocityOnRelease * left;
    return true;
  }
  velocityOnRelease = {};
  return false;
}

void Scrollviewer::Return() {
  if (!requiredCheckSoftArea) return;
  Vec2 now = node->WorldPosition();
  Vec2 target = Clamp(now, RoomOf(softBoundary));
  if (target == now) {
    // Inside the soft area there is nothing to do until the next drag.
    requiredCheckSoftArea = false;
  } else if ((target - now).Length() <= still) {
    // Going a share of the rest each time would hardly ever arrive, so the last bit is taken at
    // once.
    MoveCamera(target);
  } else {
    MoveCamera(Mix(now, target, ShareGone(SpeedOfGettingBackToSoftArea / 2, frames_)));
  }
}

}  // namespace tumbro
