#pragma once
#include <vector>

#include "platform/paint/Label.h"
#include "platform/widgets/Slider.h"
#include "progression/gifts/BasicRewardItem.h"
#include "toolkit/dialogs/Dialog.h"
#include "toolkit/screens/MultiplierMeter.h"
#include "videos/FilmOffer.h"

namespace tumbro {

// What the valley has collected while the player was away. A video multiplies it by what the pointer says.
class OfflineRewardPanel final : public Dialog {
 public:
  static Type Describe();

  std::vector<Ref<BasicRewardItem>> offlineRewardItems;
  Ref<Label> OfflineTime, TxtMaxOfflineTime;
  Ref<Slider> slider;
  Ref<MultiplierMeter> sliderMiniGame;
  Ref<Label> txtGetDoubleReward;

  void Initialize(int minutes, int tribe);
  void ShowAd();
  void OnClaimReward();
  bool IsClaimed() const { return isClaimed; }

  void Created() override;
  void Back() override { OnClaimReward(); }

 private:
  void Pay(int32_t factor);
  void OnVideoComplete();
  void Leave();

  Ref<FilmOffer> film;
  int32_t miniGameBonus = 1;
  bool isClaimed = false;
};

// Explains something for some seconds.
class MaxOfflineTimePopup final : public Component {
 public:
  static Type Describe();
  float DurationBeforeDisappear = 5;
  void Show();
};

}  // namespace tumbro
