#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Invites into the village who could build something there and has never done so.
class TribeFTUECheck final : public Component {
 public:
  static Type Describe();
  void Started() override;

 private:
  void Show();
};

}  // namespace tumbro
