// Along the top of the village: gems, the tribe's progress, shamo.
#pragma once
#include "hud/display/GemCounter.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

// A speech bubble that says how much shamo has come: at the village's counter, and over a game's map button.
class BubbleAnimationHandler final : public Component {
 public:
  static Type Describe();

  Ref<FadeGroup> bubble;
  Ref<Label> text;
  float durationInScene = 2;
  float durationDisappear = .3f;

  void ShowAimation(int32_t added);

  void Created() override;

 private:
  int32_t shown_ = 0;  // adds up while it is there
};

class VillageHud final : public Component {
 public:
  static Type Describe();

  Ref<GemCounter> gems;
  Ref<Label> shamo;
  Ref<BubbleAnimationHandler> shamoBubble;
  Ref<Slider> tribeProgressSlider;
  Ref<Label> tribeProgressSliderStatusText, tribeProgressSliderAreaText;
  Ref<Node> goal;  // hops with each upgrade

  void OpenShop();

  void Created() override;

 private:
  void Enter(int tribeId);
  void UpdateTribeProgress(int tribeId);
  void TellNewShamo();
  void ThrowShamo(const Node& building);

  int32_t knownShamo = -1;
};

}  // namespace tumbro
