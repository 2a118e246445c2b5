#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// A hand or an arrow that leads a beginner somewhere. `Attention` lets only one show at a time. It rests after a few
// taps, and comes back to a player who does nothing.
class Guide final : public Component {
 public:
  static Type Describe();

  Ref<Node> sign;
  Ref<Node> others;  // what stands there while the sign doesn't
  int order = 0;     // the lowest goes first
  int taps = 3;      // 0: it never rests
  float tapSeconds = 1.1f;

  void Want(bool);
  bool IsDue() const;   // wanted, and no dialog covers it
  bool IsSeen() const;  // its place is on the screen

  void Created() override;
  void Update() override { Show(); }

 private:
  void Show();
  bool Rests();

  bool wanted_ = false;
  double begin_ = -1;  // of its taps; -1: it isn't its turn
};

}  // namespace tumbro
