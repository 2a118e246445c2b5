// Whoever is in a hurry need not wait: before the first move, and from the last one to the results, a tap makes time
// fly.
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class Haste final : public Component {
 public:
  static Type Describe() { return Described<Haste>("Haste", {}); }
  static void Allow(double grace = 0);  // seconds in which a tap may still have been meant for the board
  static void End();

  void Update() override;
  void Destroyed() override;

 private:
  double begin_ = 0;
};

}  // namespace tumbro
