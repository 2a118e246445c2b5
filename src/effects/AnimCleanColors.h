// Collectors eat all bricks of one colour.
#pragma once
#include <vector>

#include "engine/turn/AnimManager.h"

namespace tumbro {

class AnimCleanColors final : public IAnim {
 public:
  explicit AnimCleanColors(std::vector<Ref<Node>> targets) : targetBrickGameObjectList_(std::move(targets)) {}
  void ExecuteAnimation() override;

 private:
  std::vector<Ref<Node>> targetBrickGameObjectList_;
};

}  // namespace tumbro
