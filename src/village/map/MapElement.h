// A tribe on the world map.
#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "platform/widgets/Slider.h"
#include "toolkit/animations/ClickAnimation.h"
#include "village/map/LineInMap.h"

namespace tumbro {

class MapElement final : public Component {
 public:
  static Type Describe();

  enum class Look {
    Locked,  // far away, in thick mist
    Next,    // its stones are seen under water
    Open,
    Active  // the newest open one
  };

  int32_t tribeIndex = 0;
  Ref<LineInMap> PartLines;
  Ref<Image> tribeIcon;
  Ref<Label> tribeLockedText, tribeUpgradeSliderText;
  Ref<Slider> tribeUpgradeSlider;
  Ref<Node> namePlank, lockedNamePlank;
  Ref<Node> lockIcon, lockedTextObj, ArrowAnnouncer, foam, activeFoam, mist, star, glints, giftIndicator;
  Ref<OnClicked_ScaleAnimation> myScaleAnimation;

  bool IsUnlocked() const { return look_ >= Look::Open; }
  void Show(Look);
  Routine UnLockTribeWithAnimation(float linePartduration);  // and enters it
  void MapElementOnClick();
  void ToggleGiftIndicator(bool activate) { giftIndicator->SetActive(activate); }
  void ToggleHarvestUpgradeIndicator(bool activate) { ArrowAnnouncer->SetActive(activate); }
  void PauseFloatingAnimation();  // and on again

  void Created() override;

 private:
  void WriteName(bool complete);
  void UpdateTribeProgress();
  void ShowArrow();
  void LiftMist(float seconds);
  void SayLocked();

  Look look_ = Look::Locked;
};

}  // namespace tumbro
