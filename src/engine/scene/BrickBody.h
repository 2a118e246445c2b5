#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// The softness of a brick: how it looks while it is moved, never where it is. Rules and tweens own the node's place;
// the body follows it like something with weight. Everything that hangs on the brick bends along.
class BrickBody final : public Component {
 public:
  static Type Describe();

  // A finger has it: rises, follows the node with a small lag and leans. Its middle never shows outside the limits.
  void Take(float leftmost, float rightmost);
  // How far the finger pulls beyond what stops the brick, in cells: it gives way a little.
  void Strain(float cells) { strain_ = cells; }
  // Let go: swings into the node's place.
  void Drop();
  // Squashes and stretches, as after a landing: 1 for a fall of several rows.
  void Bounce(float strength);

  // Crouches, then swells and trembles until it is gone.
  void Brace();

  bool Taken() const { return taken_; }
  float ShownX() const;
  void LateUpdate() override;
  void Inherit(Look&) override;

 private:
  // A value on a spring.
  struct Spring {
    float value = 0, speed = 0;
    void Step(float goal, float stiffness, float damping, float seconds);
    bool Rests(float goal, float close) const;
  };
  void Wake();
  void Step(float seconds);

  bool taken_ = false;
  bool trailing_ = false;  // still on its way to where it was put
  bool resting_ = true;
  float leftmost_ = 0, rightmost_ = 0;
  float strain_ = 0;
  float braced_ = -1;  // for so many seconds; negative: it isn't
  Spring x_;           // the shown middle, in the parent's units
  Spring lift_;        // 0 lies, 1 is held
  Spring lean_;        // sideways at the top, in cells
  Spring squash_;      // share of the height that is missing
  Spring squeeze_;     // share of the width that is missing, to the right when positive
};

}  // namespace tumbro
