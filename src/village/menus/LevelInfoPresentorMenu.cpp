#include "village/menus/LevelInfoPresentorMenu.h"

#include <algorithm>

#include "platform/files/Texts.h"
#include "platform/scene/Services.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/SingletonManager.h"
#include "village/VillageNews.h"
#include "village/buildings/TribeElements.h"
#include "village/guide/FTUEArrow.h"
#include "village/menus/UpgradeRequirementsElement.h"

namespace tumbro {
namespace {

std::string Percent(float amount) {
  return FormatNumber(amount, "F0") + "%";
}

}  // namespace

Type LevelInfoPresentorMenu::Describe() {
  using M = LevelInfoPresentorMenu;
  return Described<M>(
      "LevelInfoPresentorMenu",
      {Field("buildingName", &M::buildingName), Field("growth", &M::growth), Field("current", &M::current),
       Field("next", &M::next), Field("only", &M::only), Field("reward", &M::reward), Field("bonusBar", &M::bonusBar),
       Field("bonus", &M::bonus), Field("requirements", &M::requirements), Field("upgrade", &M::upgrade),
       Field("guide", &M::guide)},
      {Operation("OnClickUpgrade", &M::OnClickUpgrade)}, TypeOf<Dialog>());
}

void LevelInfoPresentorMenu::Open(TribeElements& building) {
  if (building.upgradeManager.GetUpgradeUIState() == UpgradeUIState::Upgrading) return;  // the dust tells it all
  for (auto* former : The<World>().FindComponents<LevelInfoPresentorMenu>()) former->Hide();
  auto* menu = UILoader::Instance().PushDialog<LevelInfoPresentorMenu>(UIPrefabs::panelTribeUpgrade);
  if (!menu) return;
  menu->ShowInfoWithBars(building);
  // What was missing may come while the player looks at it.
  The<VillageNews>().elementChanged.Add(*menu, [menu, shown = Ref(building)](auto&, ElementChange) {
    if (shown && !menu->IsHiding()) menu->ShowInfoWithBars(*shown);
  });
}

void LevelInfoPresentorMenu::OnClickUpgrade() {
  upgrade->Click();
}

void LevelInfoPresentorMenu::ShowInfoWithBars(TribeElements& building) {
  MenuInfo info = building.GetMenuInfo();
  buildingName->SetText(Texts::Get(info.name));
  SetSpritesAndLevels(info);
  ShowBonus(info);
  ShowRequirements(info);
  ShowButton(info);
  guide->PointAt(building);
}

void LevelInfoPresentorMenu::SetSpritesAndLevels(const MenuInfo& info) {
  bool last = info.nextIcon.empty(), grows = info.currentLevel > 0 && !last;
  growth->SetActive(grows);
  only->node->SetActive(!grows);
  reward->SetActive(info.mayGiveReward);
  if (grows) {
    current->Show(info.currentIcon, info.currentLevel);
    next->Show(info.nextIcon, info.currentLevel + 1);
  } else {
    only->Show(last ? info.currentIcon : info.nextIcon, std::max(1, info.currentLevel));
  }
}

void LevelInfoPresentorMenu::ShowBonus(const MenuInfo& info) {
  bonusBar->SetActive(info.currentBonus >= 0);
  std::string better = "<color=#D6F56A>", current = Percent(info.currentBonus), more = Percent(info.nextBonus);
  if (info.currentBonus == 0) {
    bonus->SetText(better + "+" + more);
  } else if (int(info.nextBonus - info.currentBonus) >= 1) {
    bonus->SetText(current + " > " + better + more);
  } else {
    bonus->SetText(current);
  }
}

void LevelInfoPresentorMenu::ShowRequirements(MenuInfo& info) {
  auto& needed = info.prerequisites;
  std::stable_partition(needed.begin(), needed.end(), [](auto& item) { return !item.isSatisfied; });
  requirements->node->SetActive(!needed.empty());
  requirements->Show(needed.size(),
                     [&](Node& card, size_t i) { card.Get<UpgradeRequirementsElement>()->Initialize(needed[i]); });
}

void LevelInfoPresentorMenu::ShowButton(const MenuInfo& info) {
  bool ready = info.uState == UpgradeUIState::ReadyToUpgrade;
  upgrade->node->SetActive(ready || info.uState == UpgradeUIState::Others);
  for (auto& shamo : info.shamos) upgrade->ShowHeldAndPrice(shamo.shamoInNeed, shamo.currentShamo);
  upgrade->SetLook(ready ? PriceButton::Look::Next : PriceButton::Look::Waiting,
                   Texts::Get(info.currentLevel == 0 ? "txt_Build" : "txt_Upgrade"));
  upgrade->SetAction([this, ready, action = info.action] {
    if (IsHiding()) return;
    if (!ready) return ShowAnimationOfUnsatisfiedPrerequisite();
    Hide();
    action();
  });
}

void LevelInfoPresentorMenu::ShowAnimationOfUnsatisfiedPrerequisite() {
  upgrade->ShowUnsatisfiedAnimation();
  for (auto* card : requirements->node->AllBelow<UpgradeRequirementsElement>()) card->ShowUnsatisfiedAnimation();
}

}  // namespace tumbro
