#pragma once
#include "platform/paint/Image.h"

namespace tumbro {

// The sky of the present level, and over it that of the next one. Both change a while after a new level.
class SceneryAhead final : public Component {
 public:
  static Type Describe();

  Ref<Image> imgInGameBg1, imgInGameBg2;
  float seconds = 1;

  void Started() override;

 private:
  Routine WaitForLevelUpBgChange(float seconds);
  void Show();
};

}  // namespace tumbro
