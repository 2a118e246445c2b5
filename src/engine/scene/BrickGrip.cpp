/*
 * Follows a held brick from Take to Release. Take lifts it before its neighbours, hangs the shine
 * and arrows on it and lights the guide; Update then reads each frame where the brick is and moves
 * guide, arrows and gaze accordingly. Release gives back the depth and clears all this away. It
 * never sets the brick's x itself.
 */
#include "engine/scene/BrickGrip.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/BrickBody.h"
#include "engine/scene/BrickFace.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

constexpr float heldDepth = -.3f;  // before its neighbours

}  // namespace

Type BrickGrip::Describe() {
  return Described<BrickGrip>("BrickGrip", {Field("guide", &BrickGrip::guide)},
                              {Operation("Release", &BrickGrip::Release)});
}

void BrickGrip::Take(Node& brick, int freeLeft, int freeRight) {
  // Must come first: it gives a brick still held its depth back before `depth_` is overwritten.
  Release();
  brick_ = brick;
  depth_ = std::exchange(brick.place.z, heldDepth);
  before_ = brick.place.position.x;
  // Free cells become limits for x: from 3, with 2 free on the left and 1 on the right, it can go
  // from 1 to 4.
  leftmost_ = before_ - float(freeLeft);
  rightmost_ = before_ + float(freeRight);
  if (auto* body = brick.Get<BrickBody>()) body->Take(leftmost_, rightmost_);

  float length = brick.place.scale.x;
  shine_ = The<Templates>().Make("engine/Held"_template, brick, [&](Node& shine) {
    // Undoes the brick's stretch, so the arrows' offsets are in cells: 1.8 to either side for a
    // length of 3.
    shine.place.scale.x = 1 / length;
    shine.Child("halo")->Get<Image>()->sprite = "effects/brick-glow-" + std::to_string(int(std::lround(length)));
    shine.Child("left")->place.position.x = -length / 2 - .3f;
    shine.Child("right")->place.position.x = length / 2 + .3f;
  });
  Light(true);
  // Places guide and arrows at once, without waiting for the next frame.
  Update();
}

void BrickGrip::Strain(float cells) {
  if (!brick_) return;
  if (auto* body = brick_->Get<BrickBody>()) body->Strain(cells);
}

void BrickGrip::Release() {
  Light(false);
  if (shine_) node->world.Destroy(*shine_);
  shine_ = nullptr;
  if (!brick_) return;
  brick_->place.z = depth_;
  if (auto* body = brick_->Get<BrickBody>()) body->Drop();
  if (auto* face = brick_->Get<BrickFace>()) {
    // Worn first, so that the joy gives way to open eyes and not to the last glance of the drag.
    face->Wear(BrickFace::Eyes::Open);
    face->Show(BrickFace::Eyes::Joy, .35f);
  }
  brick_ = nullptr;
}

void BrickGrip::Light(bool on) {
  if (!guide) return;
  auto& tweens = The<Tweens>();
  // A quick take and release would otherwise leave two fades pulling at the same light.
  tweens.Cancel(*guide->node);
  tweens.FadeTo(*guide->node, on ? 1 : 0, on ? .08f : .16f);
}

void BrickGrip::Update() {
  if (!brick_) return;
  auto* body = brick_->Get<BrickBody>();
  float x = body ? body->ShownX() : brick_->place.position.x;
  if (guide) {
    guide->node->place.position.x = x;
    guide->node->place.scale.x = brick_->place.scale.x;
  }
  LookAhead(x - before_);
  before_ = x;
  if (!shine_) return;
  float beat = .05f * std::sin(float(node->world.clock.time) * 7);
  auto arrow = [&](const char* name, float room, float side) {
    Node& shown = *shine_->Child(name);
    // An arrow fades over the last half cell before its limit: with .25 left its alpha is .45,
    // with none it is 0.
    shown.Get<Image>()->colour.a = std::clamp(room * 2, 0.f, 1.f) * .9f;
    shown.place.position.x = side * (brick_->place.scale.x / 2 + .3f + beat);
  };
  arrow("left", x - leftmost_, -1);
  arrow("right", rightmost_ - x, 1);
}

// It looks where it goes, and up at the finger while it stands.
void BrickGrip::LookAhead(float way) {
  auto* face = brick_->Get<BrickFace>();
  if (!face) return;
  // The lower bound keeps a frame of no duration from dividing by zero. Moving .05 in .02 seconds
  // gives 2.5, enough to look aside; between .1 and 1.5 the last look stays, so the eyes don't
  // flicker.
  float speed = way / std::max(node->world.clock.delta, .001f);
  if (std::abs(speed) > 1.5f) {
    face->Wear(speed > 0 ? BrickFace::Eyes::Right : BrickFace::Eyes::Left);
  } else if (std::abs(speed) < .1f) {
    face->Wear(BrickFace::Eyes::Up);
  }
}

}  // namespace tumbro
