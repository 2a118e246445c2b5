#pragma once
#include "platform/base/Describe.h"
#include "platform/motion/Rig.h"
#include "platform/scene/Component.h"

namespace tumbro {

class BrickGrip;

// Signs of life on the board. While it waits, one brick at a time winks, looks around or hops, and the monster watches
// the held brick or the finger. All of them see a full row or a danger coming.
class BoardLife final : public Component {
 public:
  static Type Describe();

  Vec2 pause{.5f, 1.6f};  // seconds between two small signs, the least and the most
  Ref<Rig> monster;
  Ref<BrickGrip> grip;
  Ref<Node> danger;        // the red light at the top
  bool watchesTop = true;  // high bricks look up all the time

  // A row is full: the monster opens its mouth for what will come flying.
  void Await(Vec2 row);
  // One of that row's bricks prepares for its end. Those next to the brick that was moved last begin.
  void Brace(Node& brick);
  // What is left of a brick flies into the monster's mouth.
  void Feed(const Node& brick, const std::string& crumb);
  // The monster's eyes follow it wherever it goes.
  void Watch(const Node&);

  // The bricks stand too high: the upper ones and the monster are afraid, and the top of the board breathes red.
  void Frighten(bool);
  bool Frightened() const { return frightened_; }

  void BecameEnabled() override;
  void Update() override;

 private:
  void Stir();
  void Stir(Node& brick);
  void ShowFear();
  void LookAround();

  Ref<const Node> watched_;
  float watching_ = 0;  // seconds that the monster goes on looking there
  bool frightened_ = false;
};

}  // namespace tumbro
