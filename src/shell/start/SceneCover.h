#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// The loader's picture. It stays until the next scene stands behind it, and then fades.
class SceneCover final : public Component {
 public:
  static Type Describe();

  float seconds = .2f;
  Ref<Node> logo;

  void StayUntilNextScene();
  void Created() override;
  void Update() override;

 private:
  std::string covered_;  // the scene that is on its way out
};

}  // namespace tumbro
