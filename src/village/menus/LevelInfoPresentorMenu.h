// A building's menu: what its next level looks like, gives, needs and costs.
#pragma once
#include "toolkit/dialogs/VillageDialog.h"
#include "toolkit/screens/Copies.h"
#include "toolkit/screens/PriceButton.h"
#include "village/menus/BuildingLevel.h"

namespace tumbro {

class FTUEArrow;
class TribeElements;
struct MenuInfo;

class LevelInfoPresentorMenu final : public VillageDialog {
 public:
  static Type Describe();

  Ref<Label> buildingName;
  Ref<Node> growth;  // from `current` to `next`…
  Ref<BuildingLevel> current, next;
  Ref<BuildingLevel> only;  // …or a single picture: before the first level, and after the last
  Ref<Node> btnClose;
  Ref<Node> reward;
  Ref<Node> complete;
  Ref<Node> bonusBar;
  Ref<Label> bonus;
  Ref<Copies> requirements;
  Ref<Node> timePanel;  // only where an upgrade takes long
  Ref<Label> time;
  Ref<PriceButton> upgrade;
  Ref<FTUEArrow> guide;

  static void Open(TribeElements&);  // in place of another building's

  void OnClickUpgrade();

 private:
  void ShowInfoWithBars(TribeElements&);
  void SetSpritesAndLevels(const MenuInfo&);
  void ShowBonus(const MenuInfo&);
  void ShowRequirements(MenuInfo&);
  void ShowButton(const MenuInfo&);
  void ShowAnimationOfUnsatisfiedPrerequisite();
};

}  // namespace tumbro
