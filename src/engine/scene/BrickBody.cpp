/*
 * Makes a brick look soft by running springs behind its node's place and bending only what is
 * drawn. Take, Drop, Strain, Bounce and Brace set goals or give a push, LateUpdate moves the
 * springs on in small steps, and Inherit turns their values into a matrix and clips rising bricks.
 * Once all springs have settled, resting_ skips the work until something wakes the body.
 */
#include "engine/scene/BrickBody.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/scene/Look.h"

namespace tumbro {
namespace {

constexpr float raised = .07f;  // larger by this share while held
constexpr float crouchSeconds = .14f;
constexpr float lip = -.56f;  // the board's lower edge: new bricks come out from under it

}  // namespace

Type BrickBody::Describe() {
  return Described<BrickBody>("BrickBody", {},
                              {Operation("Drop", &BrickBody::Drop), Operation("Bounce", &BrickBody::Bounce)});
}

void BrickBody::Spring::Step(float goal, float stiffness, float damping, float seconds) {
  // Speed changes first and the value then moves with the new speed; the other order would feed
  // energy into the swing.
  speed += ((goal - value) * stiffness - speed * damping) * seconds;
  value += speed * seconds;
}

bool BrickBody::Spring::Rests(float goal, float close) const {
  return std::abs(goal - value) < close && std::abs(speed) < close * 20;
}

void BrickBody::Take(float leftmost, float rightmost) {
  // A brick caught while still swinging keeps its shown place and speed, so it doesn't jump.
  if (!trailing_) x_ = {node->place.position.x, 0};
  taken_ = trailing_ = true;
  resting_ = false;
  leftmost_ = leftmost;
  rightmost_ = rightmost;
  strain_ = 0;
}

void BrickBody::Drop() {
  taken_ = false;
  strain_ = 0;
}

void BrickBody::Wake() {
  // While resting x_ isn't updated, though the node may have moved, so the spring must start from
  // the present place.
  if (std::exchange(resting_, false)) x_ = {node->place.position.x, 0};
}

void BrickBody::Bounce(float strength) {
  Wake();
  // Long bricks give less: length 4 gets half the push of length 1.
  squash_.speed += 9 * strength / std::sqrt(node->place.scale.x);
}

void BrickBody::Brace() {
  Wake();
  braced_ = 0;
}

float BrickBody::ShownX() const {
  return trailing_ ? x_.value : node->place.position.x;
}

void BrickBody::LateUpdate() {
  if (resting_) return;
  constexpr float step = 1 / 240.f;  // springs stay calm however long a frame takes
  // After a long frame at most .1 seconds are made up, about 24 steps. A delta of zero makes none.
  float seconds = std::min(node->world.clock.delta, .1f);
  int steps = std::max(1, int(std::ceil(seconds / step)));
  for (int i = 0; i < steps && seconds > 0; ++i) Step(seconds / float(steps));
}

void BrickBody::Step(float seconds) {
  float goal = node->place.position.x;
  if (trailing_) {
    // Held it follows closely without overshoot; let go it swings once.
    x_.Step(goal, taken_ ? 3600 : 900, taken_ ? 120 : 27, seconds);
    float stop = std::clamp(x_.value, leftmost_, rightmost_);
    // Must read the speed before the next line clears it.
    if (x_.value != stop) squeeze_.speed += x_.speed * .35f;  // runs into its neighbour
    if (x_.value != stop) x_ = {stop, 0};
    trailing_ = taken_ || !x_.Rests(goal, .002f);
  }
  // When nobody has dragged the brick, it sticks to its node, so tweens show without lag.
  if (!trailing_) x_ = {goal, 0};
  lift_.Step(taken_, 1100, taken_ ? 42 : 60, seconds);
  lean_.Step(std::clamp(-x_.speed * .016f, -.13f, .13f), 700, 30, seconds);
  bool braced = braced_ >= 0;
  if (braced) braced_ += seconds;
  // For the first .14 seconds the goal is a fifth of the height missing, then a little more than
  // full height.
  squash_.Step(!braced ? 0 : braced_ < crouchSeconds ? .2f : -.08f, 1370, 24, seconds);
  // tanh levels off, so even a very hard pull stays below .09; one cell of strain gives about .06.
  squeeze_.Step(.09f * std::tanh(strain_ * .8f), 1100, 34, seconds);
  resting_ = !braced && !trailing_ && lift_.Rests(0, .01f) && lean_.Rests(0, .002f) && squash_.Rests(0, .003f) &&
             squeeze_.Rests(0, .003f);
  // Clears the last small remainders, so that the next wake starts from a true zero.
  if (resting_) lift_ = lean_ = squash_ = squeeze_ = {};
}

void BrickBody::Inherit(Look& look) {
  if (node->place.position.y < 0) {
    float edge = (node->Parent()->ToWorld() * Vec2{0, lip}).y;
    constexpr float far = 1000;
    look.clip = look.clip.Intersection({-far, edge, far, far});
  }
  if (resting_) return;
  float length = node->place.scale.x;
  // Length 1 and 2 grow by the full 7%, length 4 by half of that, or its ends would reach too far.
  float size = 1 + raised * lift_.value / std::max(1.f, length * .5f);
  float wide = size * (1 + squash_.value * .8f / length) * (1 - std::abs(squeeze_.value) / length);
  float high = size * (1 - squash_.value) * (1 + std::abs(squeeze_.value) * .5f);
  // In cells around the brick's middle: stands on its foot, keeps the side that touches the neighbour.
  Matrix bend{wide, 0, lean_.value, high, 0, 0};
  // The first difference shows the brick at the spring's place without moving the node. Half the
  // lean cancels the shift at the foot, half the squeeze keeps the touching side still.
  bend.x = x_.value - node->place.position.x + squeeze_.value * .5f + lean_.value * .5f;
  if (braced_ > crouchSeconds) bend.x += .018f * std::sin(braced_ * 75);
  // Growing happens around the middle, so half the change in height is added to keep the foot on
  // the ground.
  bend.y = (high - size) * .5f + lift_.value * .03f;
  Matrix toCells = Placed({}, 0, {1 / length, 1}), fromCells = Placed({}, 0, {length, 1});
  // The node is stretched by its length, so the bend is wrapped in a change to whole cells and
  // back. Otherwise lean and widths would be stretched too.
  look.placement.toWorld = look.placement.toWorld * toCells * bend * fromCells;
}

}  // namespace tumbro
