#pragma once
#include "platform/motion/Rig.h"
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

class BrickGrip;

// Small signs of life on a board that waits: one brick at a time winks, looks around or hops, and the monster watches
// the held brick or the finger.
class BoardLife final : public Component {
 public:
  static Type Describe();

  Vec2 pause{.5f, 1.6f};  // seconds between two of them, the least and the most
  Ref<Rig> monster;
  Ref<BrickGrip> grip;

  void Eat();  // a row goes down the monster's throat

  void BecameEnabled() override;
  void Update() override;

 private:
  void Stir();
  void Stir(Node& brick);
  void Watch();
  float watching_ = 0;  // seconds that the monster goes on looking there
};

}  // namespace tumbro
