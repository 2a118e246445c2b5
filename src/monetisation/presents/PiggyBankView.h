#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

// The piggy bank, wherever it is shown: with as many of these parts as there is room for.
class PiggyBankView final : public Component {
 public:
  static Type Describe();

  Ref<Label> txtGemAmount;
  Ref<Node> pnlCountdown, pnlDiscount;
  Ref<Label> txtCountdown, txtDiscount, txtPopupDescription;
  Ref<Node> effGlow, diamondOnFloor;  // while it is charged
  Ref<Slider> progress;
  Ref<Image> picture;
  Ref<Node> piggyBankIcon;  // shakes

  void btn_ShowPanelClicked();

  void Started() override;

 private:
  void UpdateInfo();
  void UpdateActivePanel();
  void UpdateGemAmount();
  void ShakePiggyBank();
  void PlayDiamondEffect();

  int32_t shown_ = 0;
};

}  // namespace tumbro
