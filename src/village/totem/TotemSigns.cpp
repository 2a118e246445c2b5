/*
 * Fills in two time signs at a building: the board of a running upgrade and the bubble that counts
 * down until the store of a building without a next level is full. Both look up the building above
 * them in the scene when created, then redraw at once, on village news and every second. Each
 * hands its seconds to a plank, which turns them into a bar and a text. Without a building above,
 * neither follows any news nor starts its timer.
 */
#include "village/totem/TotemSigns.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "toolkit/services/CommonTools.h"
#include "village/VillageNews.h"
#include "village/tribe/Tribe.h"

namespace tumbro {

Type TimePlank::Describe() {
  return Described<TimePlank>("TimePlank",
                              {Field("barFill", &TimePlank::barFill), Field("timeText", &TimePlank::timeText)});
}

void TimePlank::UpdateInfo(double remaining, double whole) {
  // The bar shows the share that is already over: 30 seconds left of 120 give 0.75. A whole of 0
  // can't be divided by, so it counts as full.
  barFill->SetNormalised(whole > 0 ? float(1 - remaining / whole) : 1);
  timeText->SetText(CommonTools::ConvertSecondToDateTimeString(int(remaining)));
}

Type BoardOfUpgrading::Describe() {
  using B = BoardOfUpgrading;
  return Described<B>(
      "BoardOfUpgrading",
      {Field("plank", &B::plank), Field("FinishNow", &B::FinishNow), Field("EquivalentGem", &B::EquivalentGem),
       Field("overridePositionsBar", &B::overridePositionsBar),
       Field("overridePositionsButton", &B::overridePositionsButton), Field("upperClamp", &B::upperClamp),
       Field("lowerClamp", &B::lowerClamp)},
      {Operation("OnClickFinishNow", &B::OnClickFinishNow)});
}

void BoardOfUpgrading::OnClickFinishNow() {
  building->OnClickFinishUpgradeNow();
}

void BoardOfUpgrading::SetupBoard(Vec2 buttonPosition, Vec2 barPosition) {
  auto put = [this](Node& part, Vec2 position, bool keepsBetween) {
    // The lower height is applied first, so the upper one wins should the two nodes ever be
    // crossed. Between heights 2 and 5 a wanted 7 becomes 5; a node that isn't set leaves its side
    // open.
    if (keepsBetween && lowerClamp) position.y = std::max(position.y, lowerClamp->WorldPosition().y);
    if (keepsBetween && upperClamp) position.y = std::min(position.y, upperClamp->WorldPosition().y);
    part.SetWorldPosition(position);
  };
  put(*plank->node, barPosition, overridePositionsBar);
  put(*FinishNow, buttonPosition, overridePositionsButton);
}

void BoardOfUpgrading::Started() {
  // Feeding the present positions back in moves only the parts whose override is set, and those
  // only when they lie outside the clamps.
  SetupBoard(FinishNow->WorldPosition(), plank->node->WorldPosition());
}

void BoardOfUpgrading::Created() {
  building = node->GetInParents<TribeElements>();
  if (!building) return;  // it stands alone
  The<VillageNews>().elementChanged.Add(*this, [this](auto&, auto) { Show(); });
  The<VillageNews>().focusMoved.Add(*this, [this] { Show(); });
  // The remaining time and its price in gems shrink without any news, hence the timer.
  Every(1, [this] { Show(); });
  Show();
}

void BoardOfUpgrading::Show() {
  const UpgradeManager& upgrade = building->upgradeManager;
  bool upgrading = upgrade.GetUpgradeUIState() == UpgradeUIState::Upgrading;
  plank->node->SetActive(upgrading);
  FinishNow->SetActive(upgrading && building->myTribe->HasTribeElementFocus(*building));
  if (!upgrading) return;
  // The whole is the duration of the level being built, one above the present: at level 2 the
  // entry for 3 is read.
  plank->UpdateInfo(upgrade.GetTimeInNeed(), building->data->totem->seconds.At(building->GetCurrentLevel() + 1));
  EquivalentGem->SetText(ShownNumber(upgrade.GemInNeedToCompleteUpgrade()));
}

Type TotemRewardBubbleLevel5::Describe() {
  return Described<TotemRewardBubbleLevel5>("TotemRewardBubbleLevel5",
                                            {Field("plank", &TotemRewardBubbleLevel5::plank)});
}

void TotemRewardBubbleLevel5::Created() {
  building = node->GetInParents<TribeElements>();
  if (!building) return;  // it stands alone
  The<VillageNews>().elementChanged.Add(*this, [this](auto&, auto) { Show(); });
  The<VillageNews>().rewardChanged.Add(*this, [this](auto&) { Show(); });
  Every(1, [this] { Show(); });
  Show();
}

void TotemRewardBubbleLevel5::Show() {
  const ProduceManager& store = building->produceManager;
  bool fills = !building->HasNextLevel() && store.MaxCapacity() > 0 && !building->HasReward();
  plank->node->SetActive(fills);
  // With 600 seconds to fill and 450 gone, 150 are left. After 700 the difference is -100, which
  // is raised to 0 below.
  double left = store.TimeToStorageGetFull() - building->upgradeManager.SecondsSince();
  if (fills) plank->UpdateInfo(std::max(0., left), store.MaxCapacity());
}

}  // namespace tumbro
