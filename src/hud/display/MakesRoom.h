#pragma once
#include <optional>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Great words over the board: as soon as the player may move, they no longer hide his bricks. Only their look fades, so
// whoever shows them needn't know.
class MakesRoom final : public Component {
 public:
  static Type Describe();

  float lowest = 0;  // how far they reach down from their node

  bool InTheWay() const;

  void BecameEnabled() override;
  void Update() override;
  void Inherit(Look&) override;

 private:
  std::optional<double> went_;
};

}  // namespace tumbro
