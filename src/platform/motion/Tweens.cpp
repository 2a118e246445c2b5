/*
 * Keeps the running tweens and makes the steps that move nodes, colours and plain numbers. Run
 * puts a new tween into the list; Advance moves them in the world's tween phase and then throws
 * out the expired ones. Steps such as MoveBy's read their start on the first call, so a delayed
 * tween sets off from where the object is by then. Cancelling leaves a tween in the list until
 * Advance clears it.
 */
#include "platform/motion/Tweens.h"

#include <cmath>
#include <numbers>

#include "platform/base/Services.h"
#include "platform/motion/SoftPath.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Visible.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

// Uneven enough to look like trembling, and the same every time.
float Tremble(float k) {
  // Begins and ends at 0, so a shake that runs its course leaves the value at rest.
  return (1 - k) * std::sin(k * 7 * fullTurn) * std::cos(k * 2.3f * fullTurn);
}
float TrembleAcross(float k) {
  return (1 - k) * std::sin(k * 5.4f * fullTurn);
}

// A blow and its echoes.
float Rebound(float k) {
  // Swings once in .3 of the time and halves with every tenth: at k = .075 it is about .59 of the
  // reach. At k = 1 the formula would still give some .0008, hence the plain 0.
  return k >= 1 ? 0 : std::exp2(-10 * k) * std::sin(k * fullTurn / .3f);
}

}  // namespace

void Tweens::Init() {
  The<World>().During(Phase::Tweens, [this] { Advance(); });
}

void Tweens::Advance() {
  const Clock& clock = The<World>().clock;
  // By index, because a callback may start tweens and make the vector grow. The tweens themselves
  // stay where they are, each behind its own pointer.
  for (size_t i = 0, n = tweens_.size(); i < n; ++i) tweens_[i]->Advance(clock);  // new ones wait for the next frame
  std::erase_if(tweens_, [](auto& tween) { return tween->Expired(); });
}

Tween& Tweens::Run(Object& owner, float seconds, Tween::Step step) {
  Tween& tween = *tweens_.emplace_back(std::make_unique<Tween>());
  tween.id_ = ++lastId_;
  tween.target_ = owner;
  tween.seconds_ = seconds;
  tween.step_ = std::move(step);
  tween.since_ = The<World>().clock.frame;
  return tween;
}

Tween& Tweens::ValueTo(Object& owner, float from, float to, float seconds, std::function<void(float)> change) {
  // The last value is `to` itself, not what rounding in Mix might make of it.
  return Run(owner, seconds,
             [=, change = std::move(change)](float k, bool) { change(k == 1 ? to : Mix(from, to, k)); });
}

Tween& Tweens::MoveTo(Node& node, Vec2 position, float seconds) {
  return To(node, node.place.position, position, seconds);
}

Tween& Tweens::MoveBy(Node& node, Vec2 way, float seconds) {
  return Run(node, seconds, [&at = node.place.position, way, from = Vec2{}](float k, bool first) mutable {
    if (first) from = at;
    // An axis with no way to go isn't written, so something else may move it meanwhile: {0, 50}
    // changes only y.
    if (way.x != 0) at.x = from.x + way.x * k;
    if (way.y != 0) at.y = from.y + way.y * k;
  });
}

Tween& Tweens::MoveToWorld(Node& node, Vec2 position, float seconds) {
  return Run(node, seconds, [&node, position, from = Vec2{}](float k, bool first) mutable {
    if (first) from = node.WorldPosition();
    node.SetWorldPosition(k == 1 ? position : Mix(from, position, k));
  });
}

Tween& Tweens::MoveAlong(Node& node, std::vector<Vec2> points, float seconds) {
  return Run(node, seconds, [&node, points = std::move(points), path = SoftPath()](float k, bool first) mutable {
    if (first) {
      // The curve begins where the node is now. This also keeps `points` from being empty, so
      // back() holds even when no points were given: the node then stays put.
      points.insert(points.begin(), node.place.position);
      path = SoftPath(points);
    }
    node.place.position = k == 1 ? points.back() : path.At(k);
  });
}

Tween& Tweens::ScaleTo(Node& node, Vec2 scale, float seconds) {
  return To(node, node.place.scale, scale, seconds);
}

Tween& Tweens::ScaleBy(Node& node, Vec2 factor, float seconds) {
  return Run(node, seconds, [&scale = node.place.scale, factor, from = Vec2{}](float k, bool first) mutable {
    if (first) from = scale;
    scale = from * (k == 1 ? factor : Mix(Vec2{1, 1}, factor, k));
  });
}

Tween& Tweens::RotateTo(Node& node, float degrees, float seconds) {
  return To(node, node.place.rotation, degrees, seconds);
}

Tween& Tweens::RotateBy(Node& node, float degrees, float seconds) {
  return Run(node, seconds, [&rotation = node.place.rotation, degrees, from = 0.f](float k, bool first) mutable {
    if (first) from = rotation;
    // Adds the degrees without looking for a shorter way, so 360 is a whole turn.
    rotation = from + degrees * k;
  });
}

Tween& Tweens::Tint(Node& node, float seconds, bool below, Tinting mix) {
  using Tinted = std::pair<Ref<Visible>, Colour>;
  return Run(node, seconds,
             [&node, below, mix = std::move(mix), all = std::vector<Tinted>()](float k, bool first) mutable {
               // The list is made once, so whatever appears below the node later keeps its colour.
               // Each one found starts from its own.
               if (first) {
                 for (Visible* each : node.AllBelow<Visible>(true)) {
                   if (below || each->node == &node) all.push_back({*each, each->colour});
                 }
               }
               for (auto& [each, from] : all) {
                 if (each) mix(each->colour, from, k);
               }
             });
}

Tween& Tweens::ColourTo(Node& node, const Colour& colour, float seconds, bool below) {
  return Tint(node, seconds, below, [colour](Colour& now, const Colour& from, float k) {  //
    now = k == 1 ? colour : Mix(from, colour, k);
  });
}

Tween& Tweens::FadeTo(Node& node, float alpha, float seconds, bool below) {
  // Decided when called, not when the movement begins. A group on the node takes the whole fade,
  // and `below` then makes no difference.
  if (Ref<FadeGroup> group = node.Get<FadeGroup>()) {
    return Run(node, seconds, [group, alpha, from = 0.f](float k, bool first) mutable {
      if (!group) return;
      if (first) from = group->alpha;
      group->alpha = k == 1 ? alpha : Mix(from, alpha, k);
    });
  }
  return Tint(node, seconds, below, [alpha](Colour& now, const Colour& from, float k) {  //
    now.a = k == 1 ? alpha : Mix(from.a, alpha, k);
  });
}

Tween& Tweens::Swing(Node& node, float* x, float* y, Vec2 reach, float seconds, Wave waveX, Wave waveY) {
  Tween& tween = Run(node, seconds, {});
  tween.swings_[0].value = x;
  tween.swings_[1].value = y;
  // Set after Run because the step needs the tween itself. The reference holds, as the tween owns
  // the step and doesn't move.
  tween.step_ = [this, &tween, reach, waveX, waveY](float k, bool first) {
    float offsets[] = {reach.x * waveX(k), reach.y * waveY(k)};
    for (int axis : {0, 1}) {
      Tween::Swing& swing = tween.swings_[axis];
      if (!swing.value) continue;
      // If another shake has the value at 104 around a rest of 100, this one takes 100; with 104
      // it would leave the value there for good.
      if (first) swing.rest = RestOf(*swing.value, tween);
      *swing.value = swing.written = swing.rest + offsets[axis];
    }
  };
  return tween;
}

// Swings of the same value overwrite each other rather than add up. The exact comparison tells
// them from a foreign write: if the value isn't what a running swing last wrote, it counts as a
// new rest.
float Tweens::RestOf(const float& value, const Tween& asking) const {
  for (auto& tween : tweens_) {
    if (tween.get() == &asking || tween->Expired() || !tween->begun_) continue;
    for (auto& swing : tween->swings_) {
      if (swing.value == &value && swing.written == value) return swing.rest;
    }
  }
  return value;
}

Tween& Tweens::ShakePosition(Node& node, Vec2 reach, float seconds) {
  Vec2& at = node.place.position;
  return Swing(node, &at.x, &at.y, reach, seconds, Tremble, TrembleAcross);
}

Tween& Tweens::ShakeRotation(Node& node, float degrees, float seconds) {
  return Swing(node, &node.place.rotation, nullptr, {degrees, 0}, seconds, TrembleAcross, TrembleAcross);
}

Tween& Tweens::PunchPosition(Node& node, Vec2 reach, float seconds) {
  Vec2& at = node.place.position;
  return Swing(node, &at.x, &at.y, reach, seconds, Rebound, Rebound);
}

Tween& Tweens::PunchScale(Node& node, Vec2 reach, float seconds) {
  Vec2& scale = node.place.scale;
  return Swing(node, &scale.x, &scale.y, reach, seconds, Rebound, Rebound);
}

Tween& Tweens::PunchRotation(Node& node, float degrees, float seconds) {
  return Swing(node, &node.place.rotation, nullptr, {degrees, 0}, seconds, Rebound, Rebound);
}

Tween* Tweens::Find(int id) const {
  for (auto& tween : tweens_) {
    if (tween->id_ == id && !tween->Expired()) return tween.get();
  }
  return nullptr;
}

template <class F>
void Tweens::CancelWhere(F&& matches) {
  // Cancel takes nothing out of the list, so this loop holds even when a tween's own callback asks
  // for it.
  for (auto& tween : tweens_) {
    if (matches(*tween)) tween->Cancel();
  }
}

void Tweens::Cancel(int id) {
  CancelWhere([&](const Tween& tween) { return tween.id_ == id; });
}

void Tweens::Cancel(const Object& owner) {
  CancelWhere([&](const Tween& tween) { return tween.target_.Get() == &owner; });
}

void Tweens::Cancel(const Object& owner, std::string_view name) {
  CancelWhere([&](const Tween& tween) { return tween.name_ == name && tween.target_.Get() == &owner; });
}

void Tweens::CancelByName(std::string_view name) {
  CancelWhere([&](const Tween& tween) { return tween.name_ == name; });
}

bool Tweens::IsMoving(const Object& owner) const {
  return std::any_of(tweens_.begin(), tweens_.end(), [&](auto& tween) {  //
    return !tween->Expired() && tween->target_.Get() == &owner;
  });
}

bool Tweens::IsMoving(const Object& owner, std::string_view name) const {
  return std::any_of(tweens_.begin(), tweens_.end(), [&](auto& tween) {
    return !tween->Expired() && tween->name_ == name && tween->target_.Get() == &owner;
  });
}

size_t Tweens::Count() const {
  // Expired tweens stay in the list until the end of Advance, so its size may be too high.
  return size_t(std::count_if(tweens_.begin(), tweens_.end(), [](auto& tween) { return !tween->Expired(); }));
}

}  // namespace tumbro
