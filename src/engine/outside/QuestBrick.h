// Lies over the brick that holds a new pack of quests.
#pragma once
#include "platform/scene/Component.h"

namespace tumbro {

class QuestBrick : public Component {
 public:
  virtual void Initialize(int /*length*/) {}
  virtual void OnGettingDestroy() {}  // the quests begin
};

}  // namespace tumbro
