/*
 * Animates a press as a depth from 0 to 1 that flattens the widget towards its foot. Press and
 * Release start a turn and swap the picture; Apply puts the current depth on the look and ends the
 * motion in time.
 */
#include "platform/widgets/PressLook.h"

#include <algorithm>
#include <utility>

#include "platform/base/Services.h"
#include "platform/motion/Ease.h"
#include "platform/paint/Image.h"
#include "platform/paint/Pictures.h"

namespace tumbro {

constexpr double pressTime = .06;
constexpr double releaseTime = .16;
constexpr Vec2 flattened{1.02f, .96f};
constexpr float lowered = 11;  // art pixels between the faces of a button's two pictures

void PressLook::Press(Node& node) {
  if (pressed_) return;
  Turn(node, true);
  auto* image = node.Get<Image>();
  lowers_ = image && The<Pictures>().Has(image->sprite + "-pressed");
  if (!lowers_) return;
  before_ = image->sprite;
  image->sprite += "-pressed";
}

void PressLook::Release(Node& node) {
  if (!pressed_) return;
  Turn(node, false);
  std::string before = std::exchange(before_, {});
  auto* image = node.Get<Image>();
  // A picture set by someone else meanwhile stays.
  if (image && !before.empty() && image->sprite == before + "-pressed") image->sprite = before;
}

void PressLook::Rest(Node& node) {
  Release(node);
  moving_ = false;
}

void PressLook::Turn(Node& node, bool pressed) {
  const Clock& clock = node.world.clock;
  // Read before the fields below change: a turn that comes midway goes on from the depth reached,
  // without a jump.
  from_ = Depth(clock.realTime);
  since_ = clock.realTime - clock.realDelta;  // the finger came while the last frame was seen
  pressed_ = pressed;
  moving_ = true;
}

float PressLook::Depth(double now) const {
  if (!moving_) return pressed_;
  float passed = std::min(1.f, float((now - since_) / (pressed_ ? pressTime : releaseTime)));
  return Mix(from_, pressed_, pressed_ ? ease::OutQuad(passed) : ease::OutBack(passed));
}

void PressLook::Apply(const Node& node, Look& look) {
  if (!moving_ && !pressed_) return;
  double now = node.world.clock.realTime;
  float depth = Depth(now);
  // The longer of the two times, so a press has settled by then as well.
  if (now - since_ >= releaseTime) moving_ = false;
  Box box = look.LocalBox();
  Vec2 foot{box.Centre().x, box.bottom};
  Vec2 scale{1 + (flattened.x - 1) * depth, 1 + (flattened.y - 1) * depth};
  // The shift foot - foot * scale keeps the lower edge where it is.
  look.placement.toWorld = look.placement.toWorld * Placed(foot - foot * scale, 0, scale);
  if (lowers_) look.sink.y -= lowered * std::max(0.f, depth) / look.unit;
}

}  // namespace tumbro
