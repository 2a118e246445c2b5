/*
 * Shows a building's next step in a dialog and starts it on a tap. Open replaces a menu that is
 * already there, fills the new one and ties it to the village's news, so that it is filled again
 * when something changes. Each filling takes a fresh MenuInfo from the building and passes it
 * through the parts for pictures, bonus, requirements and button. The button's action is set anew
 * each time, and it either starts the step or shakes what is missing.
 */
#include "village/menus/LevelInfoPresentorMenu.h"

#include <algorithm>

#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "shell/tutorial/TutorialManager.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/CommonTools.h"
#include "toolkit/services/SingletonManager.h"
#include "village/VillageNews.h"
#include "village/buildings/TribeElements.h"
#include "village/guide/FTUEArrow.h"
#include "village/menus/UpgradeRequirementsElement.h"

namespace tumbro {
namespace {

std::string Percent(float amount) {
  return Texts::Format("txt_Percent", FormatNumber(amount, "F0"));
}

}  // namespace

Type LevelInfoPresentorMenu::Describe() {
  using M = LevelInfoPresentorMenu;
  return Described<M>(
      "LevelInfoPresentorMenu",
      {Field("buildingName", &M::buildingName), Field("growth", &M::growth), Field("current", &M::current),
       Field("next", &M::next), Field("only", &M::only), Field("reward", &M::reward), Field("complete", &M::complete),
       Field("bonusBar", &M::bonusBar), Field("bonus", &M::bonus), Field("requirements", &M::requirements),
       Field("upgrade", &M::upgrade), Field("guide", &M::guide), Field("timePanel", &M::timePanel),
       Field("time", &M::time), Field("btnClose", &M::btnClose)},
      {Operation("OnClickUpgrade", &M::OnClickUpgrade)}, TypeOf<Dialog>());
}

void LevelInfoPresentorMenu::Open(TribeElements& building) {
  bool upgrading = building.upgradeManager.GetUpgradeUIState() == UpgradeUIState::Upgrading;
  // A building under upgrade gets a menu only if its data has a totem.
  if (upgrading && !building.data->totem) return;  // the dust tells it all
  // Former menus are hidden before the push; afterwards the search could find the new one as well.
  for (auto* former : The<World>().FindComponents<LevelInfoPresentorMenu>()) former->Hide();
  auto* menu = UILoader::Instance().PushDialog<LevelInfoPresentorMenu>(UIPrefabs::panelTribeUpgrade);
  if (!menu) return;
  menu->ShowInfoWithBars(building);
  menu->btnClose->SetActive(!The<TutorialManager>().LeadsThroughVillage());  // the cross would not answer there
  // What was missing may come while the player looks at it.
  auto refresh = [menu, shown = Ref(building)] {
    // The building may be gone by now, and a menu that is closing keeps its last look.
    if (shown && !menu->IsHiding()) menu->ShowInfoWithBars(*shown);
  };
  // Listens to changes of any building, not just the shown one, because the requirements are other
  // buildings.
  The<VillageNews>().elementChanged.Add(*menu, [refresh](auto&, ElementChange) { refresh(); });
  // During an upgrade the menu is also filled at a steady interval, so the time left and the price
  // to finish are read again without any news.
  if (upgrading) menu->Every(1, refresh);
}

// Goes through the button itself, so that this runs the action last set by ShowButton.
void LevelInfoPresentorMenu::OnClickUpgrade() {
  upgrade->Click();
}

void LevelInfoPresentorMenu::ShowInfoWithBars(TribeElements& building) {
  MenuInfo info = building.GetMenuInfo();
  buildingName->SetText(Texts::Get(info.name));
  SetSpritesAndLevels(info);
  ShowBonus(info);
  ShowRequirements(info);
  // Negative seconds mean that there is no time to show: -1 hides the panel, and the text below is
  // still made from 0.
  timePanel->SetActive(info.seconds >= 0);
  time->SetText(CommonTools::ConvertSecondToDateTimeString(std::max(0, info.seconds)));
  ShowButton(info);
  guide->PointAt(building);
}

void LevelInfoPresentorMenu::SetSpritesAndLevels(const MenuInfo& info) {
  // An empty next icon marks the last level. Level 3 with a next icon shows 3 beside 4; level 0
  // shows only the next icon, and the last level only the current one.
  bool last = info.nextIcon.empty(), grows = info.currentLevel > 0 && !last;
  growth->SetActive(grows);
  only->node->SetActive(!grows);
  reward->SetActive(info.mayGiveReward);
  complete->SetActive(last);
  if (grows) {
    current->Show(info.currentIcon, info.currentLevel);
    next->Show(info.nextIcon, info.currentLevel + 1);
  } else {
    // A building not yet built is pictured at its first level, so level 0 lights one dot.
    only->Show(last ? info.currentIcon : info.nextIcon, std::max(1, info.currentLevel));
  }
}

void LevelInfoPresentorMenu::ShowBonus(const MenuInfo& info) {
  // A negative bonus hides the bar; the text set below is then not seen.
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
  // Reorders the list in place, hence the info that isn't const. It must come before the cards are
  // filled, as they take their items by index.
  MissingFirst(needed);
  requirements->node->SetActive(!needed.empty());
  requirements->Show(needed.size(),
                     [&](Node& card, size_t i) { card.Get<UpgradeRequirementsElement>()->Initialize(needed[i]); });
}

void LevelInfoPresentorMenu::ShowButton(const MenuInfo& info) {
  bool upgrading = info.uState == UpgradeUIState::Upgrading;
  bool ready = info.uState == UpgradeUIState::ReadyToUpgrade || upgrading;
  // In the state Others the button stays visible but waits: a tap on it shows what is missing. A
  // state outside these three, such as Fullypgrade, hides it.
  upgrade->node->SetActive(ready || info.uState == UpgradeUIState::Others);
  Image& plate = *upgrade->price->Get<Image>();
  plate.sprite = info.paidWithWisdom ? "village/cost-wisdom"_picture : "village/cost"_picture;
  // While shamo is lent, the amount held also stands in for the amount needed: with 30 held and
  // 100 needed, the button gets 30 and 30.
  bool takesAll = The<TutorialManager>().LendsShamo();
  for (auto& shamo : info.shamos) {
    upgrade->ShowHeldAndPrice(takesAll ? shamo.currentShamo : shamo.shamoInNeed, shamo.currentShamo);
  }
  // Comes after the cost in shamo, because it replaces both the plate and the numbers with the
  // price in gems for finishing now.
  if (upgrading) {
    plate.sprite = "village/cost-gem"_picture;
    upgrade->ShowPrice(info.gemsToFinish, Player().gems);
  }
  const char* word = info.currentLevel == 0 ? "txt_Build" : "txt_Upgrade";
  upgrade->SetLook(ready ? PriceButton::Look::Next : PriceButton::Look::Waiting,
                   Texts::Get(upgrading ? "txt_FinishNow" : word));
  // The action is copied, since the info belongs to ShowInfoWithBars and is gone before a tap
  // comes.
  upgrade->SetAction([this, ready, action = info.action] {
    if (IsHiding()) return;
    if (!ready) return ShowAnimationOfUnsatisfiedPrerequisite();
    // Hiding comes first, so that a second tap during the closing stops at the check above and the
    // action isn't run twice.
    Hide();
    action();
  });
}

void LevelInfoPresentorMenu::ShowAnimationOfUnsatisfiedPrerequisite() {
  upgrade->ShowUnsatisfiedAnimation();
  // Every card is asked; those whose requirement is met keep still by themselves.
  for (auto* card : requirements->node->AllBelow<UpgradeRequirementsElement>()) card->ShowUnsatisfiedAnimation();
}

}  // namespace tumbro
