#pragma once
#include "activity/levels/ActivityPopup.h"
#include "platform/paint/Label.h"

namespace tumbro {

// No energy is left for a level: five units for gems, or patience.
class EnergyNotEnoughPopup final : public ActivityPopup {
 public:
  static Type Describe();

  Ref<Label> DiamondNumText;
  Ref<Label> RechargeTimerText;

  void Confirm() override;

 protected:
  void OnDialogEnabled() override;
  void OnConfirmAnimComplete() override;
  void OnCloseAnimComplete() override;

 private:
  void TellWaitingTime();
};

// In the jigsaw: this piece is still to be won.
class PuzzleCollectTipsPopup final : public ActivityPopup {
 public:
  static Type Describe();

 protected:
  void OnConfirmAnimComplete() override;
};

// How much energy there is, and when the next unit comes.
class EnergyBar final : public Component {
 public:
  static Type Describe();

  Ref<Label> CurrentNumText, RechargeTimerText;
  Ref<Node> berry, sleepingBerry;

  void BecameEnabled() override;

 private:
  void Show();
  int32_t shown_ = -1;
};

}  // namespace tumbro
