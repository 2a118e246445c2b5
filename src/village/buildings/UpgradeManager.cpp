#include "village/buildings/UpgradeManager.h"

#include <algorithm>

#include "analytics/GameLog.h"
#include "persistence/AllOrNothing.h"
#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/scene/Services.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

constexpr double settleSeconds = 0.2;  // from the end of the dust to the new level

}  // namespace

void UpgradeManager::LoadCurrentState() {
  const std::string* saved = The<TribeElementDataPacker>().Find(DataType::Upgrade, owner.myTribe->Id(), owner.Key());
  // Only an upgrade under way has to be remembered: all else follows from levels and shamo.
  bool upgrading = saved && saved->starts_with(std::to_string(int(States::Upgrding)) + '_');
  if (upgrading && owner.HasNextLevel()) {
    SetCurrentState(States::Upgrding);
  } else {
    DefineState();
  }
}

void UpgradeManager::SendDataForPacking() {
  The<TribeElementDataPacker>().WriteData(DataType::Upgrade, owner.myTribe->Id(), owner.Key(),
                                          std::to_string(int(currentState)) + "_0");
}

int32_t UpgradeManager::Cost() const {
  return owner.data->cost.At(owner.GetCurrentLevel() + 1);
}

bool UpgradeManager::IsShamoEnough() const {
  return The<ShamoManager>().GetShamoAmount(shamo_type::red) >= Cost();
}

bool UpgradeManager::IsPrerequisiteSatisfied() const {
  auto stands = [&](elementsType kind) {
    return owner.myTribe->IsThesePrerequisiteSatisfied(kind, owner.GetCurrentLevel() + 1);
  };
  return std::all_of(owner.data->needs.kinds.begin(), owner.data->needs.kinds.end(), stands);
}

void UpgradeManager::DefineState() {
  if (currentState == States::Upgrding || currentState == States::fullyUpgrade) return;
  if (!owner.HasNextLevel()) return SetCurrentState(States::fullyUpgrade);
  if (IsPrerequisiteSatisfied()) {
    SetCurrentState(IsShamoEnough() ? States::readyToUpgrade : States::NoShamo);
  } else {
    SetCurrentState(IsShamoEnough() ? States::NoPre : States::NoPreNoShamo);
  }
}

void UpgradeManager::SetCurrentState(States next) {
  if (next == currentState) return;
  States former = std::exchange(currentState, next);
  auto tell = [&](ElementChange change) { The<VillageNews>().elementChanged.Raise(owner, change); };
  if (former == States::readyToUpgrade) tell(ElementChange::ReadyToUpgradeExit);

  if (next == States::readyToUpgrade || next == States::NoShamo) owner.AddShamoInNeedAnnouncer();
  if (next == States::readyToUpgrade) tell(ElementChange::ReadyToUpgradeEnter);
  if (next == States::Upgrding) {
    OnEnterUpgrading(former == States::void_);
    tell(ElementChange::UpgradeEnter);
  }
  if (next == States::fullyUpgrade) {
    if (owner.AreYou(elementsType::totemPillar)) owner.myTribe->SetComplete();
    tell(ElementChange::FullUpgradeEnter);
  }
}

void UpgradeManager::OnClickForUpgrade() {
  if (currentState != States::readyToUpgrade) return;
  AllOrNothing whole;
  int32_t cost = Cost();
  SetCurrentState(States::Upgrding);
  The<ShamoManager>().UseShamo(cost, shamo_type::red);
  The<TribeManager>().SaveTribesData(false);
}

void UpgradeManager::OnEnterUpgrading(bool onLoading) {
  if (!onLoading) owner.OnStartUpgrade_DefineRewardsAndAnnouncer();
  owner.After(TribeElements::upgradeSeconds + settleSeconds, [this] { OnUpgradeComplete(); });
  The<GameLog>().LogUpgradeBuilding(owner.myTribe->Id(), owner.NameKey(), owner.GetCurrentLevel(),
                                    The<ShamoManager>().GetShamoAmount(shamo_type::red), Player().gems, 0);
}

void UpgradeManager::OnUpgradeComplete() {
  AllOrNothing whole;
  currentState = States::temp;
  owner.GetLevelUp();
  DefineState();
  owner.myTribe->DefineStates();  // others may have waited for this level
  owner.rewardManager.LoadReward();
  The<TribeManager>().SaveTribesData(owner.AreYou(elementsType::totemPillar));
  The<VillageNews>().elementChanged.Raise(owner, ElementChange::UpgradeComplete);
}

UpgradeUIState UpgradeManager::GetUpgradeUIState() const {
  switch (currentState) {
    case States::readyToUpgrade:
      return UpgradeUIState::ReadyToUpgrade;
    case States::fullyUpgrade:
      return UpgradeUIState::Fullypgrade;
    case States::Upgrding:
      return UpgradeUIState::Upgrading;
    default:
      return UpgradeUIState::Others;
  }
}

std::vector<prerequisiteItem> UpgradeManager::GetPrerequisiteItems() const {
  std::vector<prerequisiteItem> items;
  if (!owner.HasNextLevel()) return items;
  int level = owner.GetCurrentLevel() + 1;
  for (elementsType kind : owner.data->needs.kinds) {
    TribeElements* needed = owner.myTribe->Find(kind);
    if (!needed) continue;
    items.push_back(
        {needed->Picture(level), needed->NameKey(), level, needed->MeetTheLevel(level), [needed = Ref(needed)] {
           if (needed) needed->ONBeingClickedFromOverallMenu();
         }});
  }
  return items;
}

std::vector<shamoRequiredItem> UpgradeManager::GetShamoRequiredItems() const {
  if (!owner.HasNextLevel()) return {};
  return {{Cost(), The<ShamoManager>().GetShamoAmount(shamo_type::red)}};
}

}  // namespace tumbro
