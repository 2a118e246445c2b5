#pragma once
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Shows the step at which a new player stands, and vanishes for all others.
class TutorialRepresentor final : public Component {
 public:
  static Type Describe();

  std::vector<Ref<Node>> stages;
  std::vector<Ref<Node>> later;  // buttons that don't answer yet: each comes when its turn has come

  void Started() override;

 private:
  void CheckForTutorial(int stage);
};

}  // namespace tumbro
