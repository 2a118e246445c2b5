#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// A building's level as golden dots: one picture below this node for each level.
class TribeElementLevelProgressionBar final : public Component {
 public:
  static Type Describe();
  void InitBar(int currentLevel);
};

}  // namespace tumbro
