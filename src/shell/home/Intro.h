#pragma once
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// The home screen: its buttons lead into the games.
class Intro final : public Component {
 public:
  static Type Describe();

  Ref<Label> txtHighScore_default;

  void Started() override;

  void BtnPlay_Clicked();
  void BtnPlayTimeBased_Clicked();
  void btnBuyGem_Clicked();
};

}  // namespace tumbro
