/*
 * Moves one building through the states of its upgrade and tells the rest of the village about the
 * changes. DefineState derives the state from level, prerequisites and currency; OnClickForUpgrade
 * pays and enters Upgrding; OnUpgradeComplete raises the level and derives the state anew. A
 * building without totem data ends its upgrade by a short timer, while one with it counts down
 * remainingUpgradeTime in FollowClock. That figure has to be read together with followed, the
 * moment at which it was true.
 */
#include "village/buildings/UpgradeManager.h"

#include <algorithm>

#include "analytics/GameLog.h"
#include "persistence/AllOrNothing.h"
#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "toolkit/services/CommonTools.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"
#include "village/records/DateText.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/shamo/WisdomManager.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

constexpr double settleSeconds = 0.2;  // from the end of the dust to the new level

}  // namespace

void UpgradeManager::LoadCurrentState() {
  const std::string* saved = The<TribeElementDataPacker>().Find(DataType::Upgrade, owner.myTribe->Id(), owner.Key());
  // Only an upgrade under way has to be remembered: all else follows from levels and shamo.
  bool upgrading = saved && saved->starts_with(std::to_string(int(States::Upgrding)) + '_');
  // Stands when the record holds no readable date, so that no time seems to have passed.
  followed = DateTime::UtcNow();
  // Has to come before the state is set: entering Upgrding from a record keeps the time found
  // here. Without a positive time in the record a new object stays at 0, and the next FollowClock
  // ends the upgrade.
  if (saved && owner.data->totem) ReadTime(*saved);
  if (upgrading && owner.HasNextLevel()) {
    // The state still is void_ here, by which SetCurrentState knows that the upgrade goes on and
    // does not begin.
    SetCurrentState(States::Upgrding);
  } else {
    DefineState();
  }
}

void UpgradeManager::SendDataForPacking() {
  // The time left is written as of followed, not as of now. The date beside it lets FollowClock
  // take off the rest after loading.
  std::string text = std::to_string(int(currentState)) + '_' + PlainNumber(remainingUpgradeTime);
  if (owner.data->totem) text += '_' + ToDateText(followed);
  The<TribeElementDataPacker>().WriteData(DataType::Upgrade, owner.myTribe->Id(), owner.Key(), text);
}

// "0_1800_12/31/2026 23:59:59": half an hour was left at that moment.
void UpgradeManager::ReadTime(std::string_view saved) {
  // Drops the number of the state, which LoadCurrentState has looked at already.
  CommonTools::TakePart(saved, '_');
  double left = 0;
  bool known = TypeOf<double>()->Parse(&left, CommonTools::TakePart(saved, '_')) && left > 0;
  // Never more than the table now asks: 3600 seconds saved under an older table become 1800 if the
  // level takes 1800 today.
  if (known) remainingUpgradeTime = std::min(left, double(owner.data->totem->seconds.At(owner.GetCurrentLevel() + 1)));
  followed = FromDateText(saved).value_or(followed);
}

// At the last level this asks for level 6, for which At gives 0. Any amount then seems enough, so
// HasNextLevel has to be asked first, as DefineState does.
int32_t UpgradeManager::Cost() const {
  const auto& totem = owner.data->totem;
  return (totem ? totem->wisdom : owner.data->cost).At(owner.GetCurrentLevel() + 1);
}

int32_t UpgradeManager::Held() const {
  return owner.data->totem ? The<WisdomManager>().Whole() : The<ShamoManager>().GetShamoAmount(shamo_type::red);
}

bool UpgradeManager::IsShamoEnough() const {
  return Held() >= Cost();
}

// The needed kinds are asked about the level this building wants next: at level 2 it asks them
// about level 3. Without any needs the answer is true.
bool UpgradeManager::IsPrerequisiteSatisfied() const {
  auto stands = [&](elementsType kind) {
    return owner.myTribe->IsThesePrerequisiteSatisfied(kind, owner.GetCurrentLevel() + 1);
  };
  return std::all_of(owner.data->needs.kinds.begin(), owner.data->needs.kinds.end(), stands);
}

void UpgradeManager::DefineState() {
  // An upgrade under way must not be broken off when shamo or a neighbour changes, and a full one
  // has nowhere to go. OnUpgradeComplete therefore leaves Upgrding by hand before it calls this.
  if (currentState == States::Upgrding || currentState == States::fullyUpgrade) return;
  if (!owner.HasNextLevel()) return SetCurrentState(States::fullyUpgrade);
  if (IsPrerequisiteSatisfied()) {
    SetCurrentState(IsShamoEnough() ? States::readyToUpgrade : States::NoShamo);
  } else {
    SetCurrentState(IsShamoEnough() ? States::NoPre : States::NoPreNoShamo);
  }
}

// Staying in the same state raises nothing, so DefineState can be called as often as one likes.
void UpgradeManager::SetCurrentState(States next) {
  if (next == currentState) return;
  // The new state is in place before anyone is told, so a listener that asks for CurrentState gets
  // it.
  States former = std::exchange(currentState, next);
  auto tell = [&](ElementChange change) { The<VillageNews>().elementChanged.Raise(owner, change); };
  if (former == States::readyToUpgrade) tell(ElementChange::ReadyToUpgradeExit);
  bool ready = next == States::readyToUpgrade;
  if (owner.data->totem && (ready || former == States::readyToUpgrade)) AnnounceTotem(ready);

  // In both states the prerequisites are met and shamo alone makes the difference.
  if (ready || next == States::NoShamo) owner.AddShamoInNeedAnnouncer();
  if (ready) tell(ElementChange::ReadyToUpgradeEnter);
  if (next == States::Upgrding) {
    OnEnterUpgrading(former == States::void_);
    tell(ElementChange::UpgradeEnter);
  }
  if (next == States::fullyUpgrade) {
    // Also happens when a finished pillar is loaded, since it comes from void_ then.
    if (owner.AreYou(elementsType::totemPillar)) owner.myTribe->SetComplete();
    tell(ElementChange::FullUpgradeEnter);
  }
}

void UpgradeManager::OnClickForUpgrade() {
  if (currentState != States::readyToUpgrade) return;
  AllOrNothing whole;
  int32_t cost = Cost();
  // Before the payment: a DefineState called while paying then returns at once instead of finding
  // too little shamo for this building.
  SetCurrentState(States::Upgrding);
  if (owner.data->totem) {
    The<WisdomManager>().UseWisdom(cost);
  } else {
    The<ShamoManager>().UseShamo(cost, shamo_type::red);
  }
  The<TribeManager>().SaveTribesData(false);
}

void UpgradeManager::OnEnterUpgrading(bool onLoading) {
  if (!owner.data->totem) {
    // Counted in full again after loading, since no time is kept for these buildings.
    owner.After(TribeElements::upgradeSeconds + settleSeconds, [this] { OnUpgradeComplete(); });
  } else if (!onLoading) {
    // Both together, so that the next FollowClock takes off only what has passed since the start.
    remainingUpgradeTime = owner.data->totem->seconds.At(owner.GetCurrentLevel() + 1);
    followed = DateTime::UtcNow();
  }
  // A loaded upgrade has been through this when it began.
  if (!onLoading) owner.OnStartUpgrade_DefineRewardsAndAnnouncer();
  The<GameLog>().LogUpgradeBuilding(owner.myTribe->Id(), owner.NameKey(), owner.GetCurrentLevel(),
                                    The<ShamoManager>().GetShamoAmount(shamo_type::red), Player().gems,
                                    The<WisdomManager>().Whole());
}

double UpgradeManager::SecondsSince() const {
  return std::max(0., Seconds(DateTime::UtcNow() - followed));  // who turns the clock back loses nothing
}

// Only for totems: with other buildings remainingUpgradeTime stays 0, and a call during their
// upgrade would end it. While a totem is still upgrading, its store gets no time.
void UpgradeManager::FollowClock() {
  double passed = SecondsSince();
  followed = DateTime::UtcNow();
  if (currentState == States::Upgrding) {
    remainingUpgradeTime -= passed;
    if (remainingUpgradeTime > 0) return;
    // What is left over goes to the store: with 100 seconds to go and 250 passed, the upgrade ends
    // and production gets 150, counted after the level has risen.
    passed = -std::exchange(remainingUpgradeTime, 0);
    OnUpgradeComplete();
  }
  owner.produceManager.UpdateTime(passed);
}

// Expects an upgrade under way: it raises the level whatever the state is, and takes no gems
// itself.
void UpgradeManager::FinishNow() {
  remainingUpgradeTime = 0;
  OnUpgradeComplete();
}

int UpgradeManager::GetTimeInNeed() const {
  if (!owner.data->totem || !owner.HasNextLevel()) return -1;
  // Takes off the time since followed without moving it, so the answer is right between two calls
  // of FollowClock.
  if (currentState == States::Upgrding) return int(std::max(0., remainingUpgradeTime - SecondsSince()));
  return owner.data->totem->seconds.At(owner.GetCurrentLevel() + 1);
}

// The price falls with the time left: of 1800 seconds and 60 gems, 450 seconds still cost 15. It
// is cut to whole gems but is at least 1, and a table time of 0 counts as 1 second to keep the
// division possible.
int32_t UpgradeManager::GemInNeedToCompleteUpgrade() const {
  if (!owner.data->totem || currentState != States::Upgrding) return 0;
  int next = owner.GetCurrentLevel() + 1;
  float whole = float(std::max(1, owner.data->totem->seconds.At(next)));
  return std::max(1, int32_t(float(GetTimeInNeed()) / whole * float(owner.data->totem->gems.At(next))));
}

void UpgradeManager::AnnounceTotem(bool ready) {
  Announcer& announcer = The<Announcer>();
  int tribe = owner.myTribe->Id(), id = owner.data->id;
  // The event is found by tribe, building and action, so these three must be the same as in
  // AddEvent below.
  if (!ready) return announcer.RemoveEvent(tribe, id, AnnouncerAction::TotemUpgradeAvailabe);
  announcer.AddEvent(tribe, id, AnnouncerAction::TotemUpgradeAvailabe,
                     "TOTEM in tribe " + owner.myTribe->Name() + " gets ready to upgrade", DateTime::UtcNow());
}

void UpgradeManager::OnUpgradeComplete() {
  AllOrNothing whole;
  // Set directly, so that nobody hears of this state; DefineState would return at once from
  // Upgrding.
  currentState = States::temp;
  // Has to precede DefineState, which looks at the level after the present one.
  owner.GetLevelUp();
  DefineState();
  owner.myTribe->DefineStates();  // others may have waited for this level
  owner.rewardManager.LoadReward();
  The<TribeManager>().SaveTribesData(owner.AreYou(elementsType::totemPillar));
  // Comes last, when level, states and reward are settled.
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
    // A kind the tribe does not have is left out of the list.
    if (!needed) continue;
    // The menu may outlive the building, so the click holds a Ref and looks at it first.
    items.push_back(
        {needed->Picture(level), needed->NameKey(), level, needed->MeetTheLevel(level), [needed = Ref(needed)] {
           if (needed) needed->ONBeingClickedFromOverallMenu();
         }});
  }
  return items;
}

std::vector<shamoRequiredItem> UpgradeManager::GetShamoRequiredItems() const {
  if (!owner.HasNextLevel()) return {};
  return {{Cost(), Held()}};
}

}  // namespace tumbro
