// The shaman lifts one brick off the board. Everything else waits.
#pragma once
#include "engine/turn/AnimManager.h"

namespace tumbro {

class AnimShamanMagic final : public IAnim {
 public:
  explicit AnimShamanMagic(Node& target) : target_(target) {}

  float destinationHeight = 15;  // above the board

  void ExecuteAnimation() override;

 private:
  Ref<Node> target_;
};

}  // namespace tumbro
