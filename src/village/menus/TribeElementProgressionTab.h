#pragma once
#include "toolkit/screens/PriceButton.h"
#include "village/buildings/MenuRecords.h"
#include "village/menus/StandingPicture.h"
#include "village/menus/TribeElementLevelProgressionBar.h"

namespace tumbro {

// A building in the list of all.
class TribeElementProgressionTab final : public Component {
 public:
  static Type Describe();

  Ref<StandingPicture> currentLevelIcon, lastLevelIcon;
  Ref<Node> arrow;                // between the two…
  Ref<StandingPicture> onlyIcon;  // …or a single one
  Ref<TribeElementLevelProgressionBar> levelBar;
  Ref<PriceButton> upgradeButton;
  Ref<Node> gleam;
  Ref<Node> lock;  // another building is missing, not the price

  void Initialize(const OverallInfo&);
  void Open();  // closes the list, then lets the building act

 private:
  void ShowPictures(const OverallInfo&);
  void ShowButton(const OverallInfo&);

  std::function<void()> OnClick;
};

}  // namespace tumbro
