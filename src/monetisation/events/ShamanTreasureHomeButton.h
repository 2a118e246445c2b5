/*
 * Declares the home button that counts down the running treasure and opens its panel.
 */
#pragma once
#include "toolkit/screens/Countdown.h"

namespace tumbro {

class ShamanTreasureHomeButton final : public Component {
 public:
  static Type Describe();

  Ref<Countdown> eventRemainingTime;

  void OnClick();

  void Created() override;
};

}  // namespace tumbro
