#pragma once
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// What a level asks for by colour: a brick in it, and the points that such bricks have brought. Away in levels whose
// table has no targets.
class ColourCounters final : public Component {
 public:
  static Type Describe();

  std::vector<Ref<Node>> targets;  // for the first of them, each with "imgTarget" and "txtCurrentScore"

  void Started() override;

 private:
  void Begin();
  void LoadTargets();
  void SetupTopMenuColorCounters();
};

}  // namespace tumbro
