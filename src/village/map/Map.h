// The world map: all tribes along a river, the first at the bottom. Slides in over any scene. After a tribe has been
// completed, it shows how the next one opens, and enters it.
#pragma once
#include <vector>

#include "platform/motion/Tween.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Label.h"
#include "platform/widgets/ScrollView.h"
#include "toolkit/dialogs/Dialog.h"
#include "village/map/MapElement.h"

namespace tumbro {

// What the player has still to see of a completed tribe. It has all been paid, and survives a kill.
struct MapUnlock {
  bool OnTribeUp = false;    // the next map plays the unlocking…
  bool honourIsDue = false;  // …after the cards and the picture of honour

  void Init();
  void Keep() const;

  static Type Describe();
};

class Map final : public Dialog {
 public:
  static Type Describe();

  Ref<ScrollView> scrollRect;
  Ref<Node> tribes;
  Ref<Node> shaman;  // stands at the newest open tribe
  Ref<Label> txtGems;

  int FindLastUnlockedTribe() const;
  void OpenShop();
  void GoOn();  // once it stands there, and when the picture of honour or the way to a new tribe has been seen

  void Show() override;
  void Hide() override;
  void Back() override;
  void Created() override;
  void Update() override;
  void Destroyed() override;

 private:
  Routine Open();
  Routine ShowOnTribeLvlUpAnimation();
  Tween& Move(float from, float to);
  void ShowTribes();
  void ScrollTo(float tribe);

  Ref<FadeGroup> myCanvasGroup;             // fingers reach the map
  std::vector<Ref<MapElement>> myElements;  // by tribe
  int newest_ = 0;
  int32_t gems_ = -1;  // on the label
  bool unlocking_ = false;
};

}  // namespace tumbro
