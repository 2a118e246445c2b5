// Makes the great effects that act on the board. Each is a command for the animation queue; null while there is none.
#pragma once
#include <memory>
#include <vector>

#include "platform/base/Ref.h"

namespace tumbro {

class IAnim;
class Node;

class BoardEffects {
 public:
  virtual ~BoardEffects() = default;

  virtual std::shared_ptr<IAnim> AnimElectricBooster(Ref<Node> /*target*/) { return {}; }
  virtual std::shared_ptr<IAnim> AnimCleanColors(std::vector<Ref<Node>> /*targets*/) { return {}; }
  virtual std::shared_ptr<IAnim> AnimSmashBlocks() { return {}; }
  virtual std::shared_ptr<IAnim> AnimCleanBoard() { return {}; }
  virtual std::shared_ptr<IAnim> AnimWinterBlockFreezer(Ref<Node> /*target*/) { return {}; }
  virtual std::shared_ptr<IAnim> AnimHelperSpiritCombined() { return {}; }  // keeps the spirit's promise
};

}  // namespace tumbro
