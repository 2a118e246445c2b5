// The charger dives onto one brick and sets it off.
#pragma once
#include "engine/turn/AnimManager.h"

namespace tumbro {

class AnimElectricBooster final : public IAnim {
 public:
  explicit AnimElectricBooster(Ref<Node> target) : targetBrickGameObject_(target) {}
  void ExecuteAnimation() override;

 private:
  Ref<Node> targetBrickGameObject_;
};

}  // namespace tumbro
