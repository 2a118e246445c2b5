#pragma once
#include "platform/paint/Image.h"
#include "platform/widgets/Button.h"
#include "toolkit/screens/Countdown.h"

namespace tumbro {

// Leads to the season's road, and tells how long the season still runs.
class BattlePassBtninGameEndPanel final : public Component {
 public:
  static Type Describe();

  Ref<Countdown> myRemainingTime;
  Ref<Image> emblem;

  void ShowButton();
  void OnClick();

  void Created() override;
  void Focused(bool) override;
};

}  // namespace tumbro
