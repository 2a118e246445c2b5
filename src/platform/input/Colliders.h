// Shapes in the world: for finding what is under a point, and for noticing that two things meet.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/base/Geometry.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Upright in the world: a box with round corners; a circle is all corner.
struct Outline {
  Vec2 centre;
  Vec2 half;
  float radius = 0;
};

// Counts only while enabled.
class Collider : public Component {
 public:
  Vec2 offset;  // of its centre from the node's origin

  virtual bool Contains(Vec2 world) const = 0;
  virtual Outline InWorld() const = 0;
  void BecameEnabled() override;
  void BecameDisabled() override;

 private:
  friend class Colliders;
  Vec2 before_;  // where contacts saw it last, and when
  uint64_t seen_ = 0;
};

class BoxCollider final : public Collider {
 public:
  static Type Describe();
  Vec2 size{1, 1};
  bool Contains(Vec2 world) const override;
  Outline InWorld() const override;  // of a turned box: the upright box around it
};

class CircleCollider final : public Collider {
 public:
  static Type Describe();
  float radius = .5f;
  bool Contains(Vec2 world) const override;
  Outline InWorld() const override;
};

struct Contact {
  Ref<Collider> own;
  Ref<Collider> other;
  Vec2 point;  // where they met, in the world
};

// Makes its node's colliders notice others: `began` is called once when they start to touch, in the order in which
// they were met on the way, however fast either moves.
class ContactSensor final : public Component {
 public:
  static Type Describe();
  std::string tag;  // of the nodes it notices; empty: all
  std::vector<std::function<void(const Contact&)>> began;

  void BecameEnabled() override;
  void BecameDisabled() override;

 private:
  friend class Colliders;
  std::vector<Ref<Collider>> touching_;
};

class Colliders {
 public:
  void Init();

  // The nearest one there (smallest z; of equals the one enabled last), or null.
  Collider* At(Vec2 world, std::string_view tag = {}) const;
  const std::vector<Collider*>& All() const { return colliders_; }

 private:
  friend Collider;
  friend ContactSensor;
  struct Body {
    Collider* collider;
    Outline now;
    Vec2 way;  // since the last frame
  };
  struct Meeting {
    Ref<ContactSensor> sensor;
    float when;  // share of the frame's way
    Contact contact;
  };

  void Frame();
  void Track();
  void Sense(ContactSensor&);

  std::vector<Collider*> colliders_;
  std::vector<ContactSensor*> sensors_;
  std::vector<Body> bodies_;
  std::vector<Meeting> meetings_;
  uint64_t frame_ = 1;
};

// When a shape that moves by `way` first touches another: 0 (already) to 1, or above 1 when it doesn't.
float FirstTouch(const Outline& mover, Vec2 way, const Outline& other);

}  // namespace tumbro
