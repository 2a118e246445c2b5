// Fingers don't reach the bricks while anything that lies over the board holds the lock.
#pragma once
#include <vector>

#include "platform/scene/Node.h"
#include "platform/scene/Ref.h"

namespace tumbro {

class BoardLock {
 public:
  void Hold(Object& who);
  void Release(const Object& who);
  // For panels that are no dialogs: they count as one.
  void ActivateBlockMovement(bool on);

 private:
  void Apply();

  std::vector<Ref<Object>> holders_;
  Ref<Node> blocked_;  // the input that a panel has switched off
};

}  // namespace tumbro
