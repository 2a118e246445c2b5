/*
 * Finds the collider under a point and, once a frame, tells contact sensors which colliders have
 * begun to touch theirs. Colliders and sensors join the lists of the `Colliders` service when
 * enabled and leave them when disabled. In the contacts phase `Track` notes where each body is and
 * how it got there, `Sense` sweeps the bodies against each other into `meetings_`, and only then
 * does `Frame` call the listeners, earliest meeting first. Because whole ways are swept, a fast
 * body can't jump over a thin one.
 */
#include "platform/input/Colliders.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Bounds.h"
#include "platform/base/Services.h"
#include "platform/scene/Node.h"
#include "platform/scene/World.h"

namespace tumbro {

Type BoxCollider::Describe() {
  return Described<BoxCollider>("BoxCollider",
                                {Field("offset", &BoxCollider::offset), Field("size", &BoxCollider::size)});
}

Type CircleCollider::Describe() {
  return Described<CircleCollider>(
      "CircleCollider", {Field("offset", &CircleCollider::offset), Field("radius", &CircleCollider::radius)});
}

Type ContactSensor::Describe() {
  return Described<ContactSensor>("ContactSensor", {Field("tag", &ContactSensor::tag)});
}

void Collider::BecameEnabled() {
  The<Colliders>().colliders_.push_back(this);
}

void Collider::BecameDisabled() {
  if (Services::Current().Has<Colliders>()) std::erase(The<Colliders>().colliders_, this);
}

void ContactSensor::BecameEnabled() {
  // With nothing remembered, whatever touches it right after enabling counts as newly met.
  touching_.clear();
  The<Colliders>().sensors_.push_back(this);
}

void ContactSensor::BecameDisabled() {
  if (Services::Current().Has<Colliders>()) std::erase(The<Colliders>().sensors_, this);
}

bool BoxCollider::Contains(Vec2 world) const {
  Matrix toWorld = node->ToWorld();
  // A node scaled to nothing along an axis has no inverse; its box contains no point.
  if (toWorld.a * toWorld.d == toWorld.b * toWorld.c) return false;
  // Tested in the node's own space, so a turned box is exact here, while `InWorld` gives the
  // larger upright box around it.
  Vec2 p = toWorld.Inverse() * world - offset;
  return std::abs(p.x) <= size.x / 2 && std::abs(p.y) <= size.y / 2;
}

Outline BoxCollider::InWorld() const {
  Vec2 low = offset - size / 2, high = offset + size / 2;
  Box box = Bounds(node->ToWorld(), {low.x, low.y, high.x, high.y});
  return {box.Centre(), Vec2{box.Width(), box.Height()} / 2};
}

bool CircleCollider::Contains(Vec2 world) const {
  Outline circle = InWorld();
  return (world - circle.centre).Length() <= circle.radius;
}

Outline CircleCollider::InWorld() const {
  Matrix m = node->ToWorld();
  // The larger scale counts, so the shape stays a circle: radius .5 scaled by 2 and 1 gives 1.
  return {m * offset, {}, radius * std::max(m.ScaleX(), m.ScaleY())};
}

// From a point to the edge of a rounded box around the origin, negative within the rounding: {4,
// 5} with half {1, 1} and radius 1 gives hypot(3, 4) - 1 = 4.
static float Distance(Vec2 between, Vec2 half, float radius) {
  return std::hypot(std::max(std::abs(between.x) - half.x, 0.f), std::max(std::abs(between.y) - half.y, 0.f)) - radius;
}

float FirstTouch(const Outline& mover, Vec2 way, const Outline& other) {
  constexpr float close = 1e-4f;
  constexpr float never = 2;
  // Growing the other shape by the mover's size lets the mover be treated as a point.
  Vec2 half = mover.half + other.half;
  float radius = mover.radius + other.radius;
  Vec2 from = mover.centre - other.centre;
  float length = way.Length();
  float when = 0;
  // Nothing is nearer than the distance, so each step may go that far.
  for (int step = 0; step < 64 && when <= 1; ++step) {
    // Two circles of radius .5, three apart, with a way of 4: the free distance is 3 - 1 = 2, so
    // `when` becomes 2 / 4 = .5, and there the distance is 0.
    float free = Distance(from + way * when, half, radius);
    if (free <= close) return when;
    // Without any way it touches now or not at all, and the division below would be by zero.
    if (length == 0) return never;
    when += free / length;
  }
  return never;
}

static Vec2 Nearest(const Outline& shape, Vec2 to) {
  Vec2 low = shape.centre - shape.half;
  Vec2 high = shape.centre + shape.half;
  Vec2 inner{std::clamp(to.x, low.x, high.x), std::clamp(to.y, low.y, high.y)};
  float away = (to - inner).Length();
  // Returning early also covers a point inside a shape without radius, where `away` is 0 and must
  // not divide.
  return away <= shape.radius ? to : inner + (to - inner) * (shape.radius / away);
}

void Colliders::Init() {
  The<World>().During(Phase::Contacts, [this] { Frame(); });
}

Collider* Colliders::At(Vec2 world, std::string_view tag) const {
  Collider* nearest = nullptr;
  float depth = 0;
  for (Collider* collider : colliders_) {
    if (collider->node->Doomed() || (!tag.empty() && collider->node->tag != tag) || !collider->Contains(world))
      continue;
    float z = collider->node->Placed().z;
    if (nearest && z > depth) continue;
    nearest = collider;
    depth = z;
  }
  return nearest;
}

void Colliders::Frame() {
  if (sensors_.empty()) return;
  ++frame_;
  Track();
  meetings_.clear();
  for (ContactSensor* sensor : sensors_) Sense(*sensor);
  std::stable_sort(meetings_.begin(), meetings_.end(), [](auto& a, auto& b) { return a.when < b.when; });
  auto meetings = std::move(meetings_);
  for (auto& [sensor, when, contact] : meetings) {
    // What an earlier meeting ended or switched off meets nobody any more.
    if (!sensor || !sensor->Running() || sensor->node->Doomed()) continue;
    // Its node needs no check of its own: `Sense` only pairs a sensor with colliders of the
    // sensor's node.
    if (!contact.own || !contact.own->Running()) continue;
    if (!contact.other || !contact.other->Running() || contact.other->node->Doomed()) continue;
    sensor->node->world.Guard(*sensor, "began", [&] {
      // Goes over a copy, as a listener may change `began` while it is being called.
      for (auto& listener : std::vector(sensor->began)) listener(contact);
    });
  }
}

void Colliders::Track() {
  bodies_.clear();
  for (Collider* collider : colliders_) {
    if (collider->node->Doomed()) continue;
    Outline now = collider->InWorld();
    // Only a body seen in the previous tracked frame has a way. `frame_` is already 2 in the first
    // one, so a new collider with `seen_` 0 starts with none.
    Vec2 way = collider->seen_ + 1 == frame_ ? now.centre - collider->before_ : Vec2{};
    collider->before_ = now.centre;
    collider->seen_ = frame_;
    bodies_.push_back({collider, now, way});
  }
}

void Colliders::Sense(ContactSensor& sensor) {
  auto known = std::exchange(sensor.touching_, {});
  for (const Body& own : bodies_) {
    if (own.collider->node != sensor.node) continue;
    for (const Body& other : bodies_) {
      if (other.collider->node == sensor.node) continue;
      if (!sensor.tag.empty() && other.collider->node->tag != sensor.tag) continue;
      Vec2 way = own.way - other.way;
      Outline start = own.now;
      // The other is held at its last place and the mover gets both ways. If own went from 0 to 2
      // and the other from 5 to 1, the way is 2 + 4 = 6 and the start -4, which is 5 from the
      // other, as it was.
      start.centre = other.now.centre + (own.now.centre - other.now.centre - way);
      float when = FirstTouch(start, way, other.now);
      if (when > 1) continue;
      // Only what still touches at the end of the frame is remembered; what was passed through can
      // be met again. This must come before the known are skipped, or a lasting contact would be
      // forgotten and reported anew every second frame.
      if (FirstTouch(own.now, {}, other.now) == 0) sensor.touching_.push_back(other.collider);
      if (std::find(known.begin(), known.end(), Ref<Collider>(other.collider)) != known.end()) continue;
      // Both are taken back to the moment of touching: with `when` .25, by three quarters of their
      // ways.
      Vec2 met = own.now.centre - own.way * (1 - when);
      Outline hit = other.now;
      hit.centre = hit.centre - other.way * (1 - when);
      meetings_.push_back({&sensor, when, {own.collider, other.collider, Nearest(hit, met)}});
    }
  }
}

}  // namespace tumbro
