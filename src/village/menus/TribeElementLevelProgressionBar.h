#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// A building's level as golden dots: one picture below this node for each level.
class TribeElementLevelProgressionBar final : public Component {
 public:
  static Type Describe();
  void InitBar(int currentLevel);
};

}  // namespace tumbro
