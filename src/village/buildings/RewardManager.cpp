/*
 * Keeps one building's reward from the draw to the payment. The state goes from Unknown to
 * PotentialReward or NoReward by a draw, from PotentialReward to HasReward when the upgrade is
 * done, and back to Unknown when the player takes it, whereupon the next draw follows at once.
 * Rewards are held just in PotentialReward and HasReward, and loading enforces this. State changes
 * pass through `SetState`, which tells the village when a reward appears or goes.
 */
#include "village/buildings/RewardManager.h"

#include <algorithm>

#include "analytics/GameLog.h"
#include "persistence/AllOrNothing.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/ShamoManager.h"
#include "persistence/records/RewardKind.h"
#include "persistence/records/RewardWords.h"
#include "persistence/records/Sums.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "toolkit/services/CommonTools.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"
#include "village/buildings/RewardSpecifier.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/shamo/WisdomManager.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

int32_t AmountOf(RewardKind kind, const std::vector<Reward>& rewards) {
  int32_t amount = 0;
  for (const Reward& reward : rewards) amount += reward.kind == kind ? reward.amount : 0;
  return amount;
}

// "10|0|0|0". An older record may have several, joined by "~": they are given together. None when it can't be read.
std::vector<Reward> ReadRewards(std::string_view text) {
  auto kinds = RewardWords::OfBuildings();
  std::vector<int32_t> amounts(kinds.size());
  do {
    std::string_view piece = CommonTools::TakePart(text, '~');
    auto numbers = CommonTools::ConvertStringToIntArray(piece, '|');
    if (!numbers || numbers->size() != kinds.size()) return {};
    // Pieces add up kind by kind: "10|0|0|0~5|0|0|0" gives 15 of the first kind. A negative number
    // counts as 0.
    for (size_t i = 0; i < kinds.size(); ++i) AddTo(amounts[i], std::max(0, numbers->at(i)));
  } while (!text.empty());
  std::vector<Reward> rewards;
  for (size_t i = 0; i < kinds.size(); ++i) {
    if (amounts[i] > 0) rewards.push_back({kinds[i], amounts[i], GemEarnedSources::TribeReward});
  }
  return rewards;
}

}  // namespace

// "2~10|0|0|0": the state, then the reward when there is one.
void RewardManager::LoadData() {
  const std::string* text =
      The<TribeElementDataPacker>().Find(DataType::Reward, owner.myTribe->Id(), NameOf(owner.data->kind));
  // Without a record the state stays Unknown, so the first question about a reward draws one.
  if (!text || text->empty()) return;
  size_t end = text->find('~');
  auto state = CommonTools::ConvertStringToIntArray(text->substr(0, end), '|');
  bool known = state && state->size() == 1 && state->front() >= 0 && state->front() <= int(RewardState::Unknown);
  if (known && end != text->npos) rewards = ReadRewards(std::string_view(*text).substr(end + 1));
  RewardState loaded = known ? RewardState(state->front()) : RewardState::NoReward;
  bool holds = loaded == RewardState::PotentialReward || loaded == RewardState::HasReward;
  // The state and the list must agree. "2" alone promises a reward but has none (true == true),
  // and "0~10|0|0|0" has one that its state denies (false == false); both are refused.
  // "2~10|0|0|0" passes.
  if (!known || holds == rewards.empty()) {
    LogError("the string of reward data is not correct " + *text);
    rewards.clear();
    loaded = RewardState::NoReward;
  }
  SetState(loaded);
}

void RewardManager::SaveData() {
  std::string text = std::to_string(int(rewardState));
  if (!rewards.empty()) {
    std::vector<int32_t> amounts;
    // One number for each kind, 0 where there is none, in the same order that `ReadRewards`
    // expects.
    for (RewardKind kind : RewardWords::OfBuildings()) amounts.push_back(AmountOf(kind, rewards));
    text += '~' + CommonTools::ConvertIntArrayToString(amounts, "|");
  }
  The<TribeElementDataPacker>().WriteData(DataType::Reward, owner.myTribe->Id(), NameOf(owner.data->kind), text);
}

void RewardManager::SetState(RewardState state) {
  // Read before the state changes, as it decides below whether a reward has just gone.
  bool had = HasReward();
  rewardState = state;
  auto tell = [this] { The<VillageNews>().rewardChanged.Raise(owner); };
  if (HasReward()) {
    // Also reached on loading, so a reward from an earlier session gets announced too. The signal
    // carries the building and not the state.
    owner.After(TribeElements::DelayForShowReward, tell);
  } else if (had) {
    tell();
  }
}

void RewardManager::DefinePotentialReward() {
  // A result stands until the state is Unknown again. Drawing anew at each question would use up
  // the limits of the conditions, since a draw that gives something is counted at once.
  if (rewardState != RewardState::Unknown) return;
  // At the last level there is still something to draw for if the building has a store. The level
  // asked for is then one above the last.
  if (owner.HasNextLevel() || owner.produceManager.MaxCapacity() > 0) {
    rewards = The<RewardSpecifier>().DefineRewards(owner.myTribe->Id(), owner.data->kind, owner.GetCurrentLevel() + 1);
  }
  SetState(rewards.empty() ? RewardState::NoReward : RewardState::PotentialReward);
}

bool RewardManager::hasPotentialRewardForNextLevel() {
  DefinePotentialReward();
  return rewardState == RewardState::PotentialReward;
}

void RewardManager::LoadReward() {
  // An upgrade that brought nothing must not block the next one: NoReward becomes Unknown, which
  // permits a new draw. The other two states stay as they are.
  if (rewardState == RewardState::NoReward) SetState(RewardState::Unknown);
  if (rewardState == RewardState::PotentialReward) SetState(RewardState::HasReward);
}

bool RewardManager::PresentRewardToPlayer(bool fromBuildList) {
  if (!HasReward()) {
    // Even a tap without a reward makes sure that the next one has been drawn.
    DefinePotentialReward();
    return false;
  }
  // Taken out first, because the draw below puts the next reward into the same member. If nothing
  // can be drawn, the member must be empty to end in NoReward.
  std::vector<Reward> taken = std::exchange(rewards, {});
  {
    AllOrNothing whole;
    The<Announcer>().RemoveEvent(owner.myTribe->Id(), owner.data->id, AnnouncerAction::RewardAvailable);
    // Leaving HasReward raises `rewardChanged` at once; the draw that follows raises nothing.
    SetState(RewardState::Unknown);
    DefinePotentialReward();
    Grant(taken);
    The<TribeManager>().SaveTribesData(false);
  }
  // Logged after the payment, so the amounts include what was just given.
  The<GameLog>().LogCollectShamo(owner.myTribe->Id(), owner.NameKey(), owner.GetCurrentLevel(),
                                 The<ShamoManager>().GetShamoAmount(shamo_type::red), Player().gems,
                                 The<WisdomManager>().Whole());
  The<VillageNews>().rewardClaimed.Raise(owner, taken, fromBuildList);
  return true;
}

}  // namespace tumbro
