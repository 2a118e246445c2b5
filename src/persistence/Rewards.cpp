/*
 * Gives rewards and takes payment in gems. A table maps each reward kind to a payer, which changes
 * the record in memory and names the one to save; `Grant` then saves and tells the news. The
 * constructor enters gems, boosters and energy, and other kinds come in through `Know`.
 */
#include "persistence/Rewards.h"

#include <set>
#include <string>

#include "persistence/AllOrNothing.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "persistence/records/Sums.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

using Record = Rewards::Record;

// `SavedByPayer` matches none of these, so nothing is written for it here.
void Save(Record record) {
  PlayerRecords& records = The<PlayerRecords>();
  IOManager& files = The<IOManager>();
  if (record == Record::Player) SavePlayer();
  if (record == Record::Boosters) files.SaveGameBooster(records.gameBoosters, false);
  if (record == Record::Cards) files.SaveCardCollectionPlayerData(records.cards);
}

}  // namespace

Type Reward::Describe() {
  return Described<Reward>(
      "Reward", {Field("Kind", &Reward::kind), Field("Amount", &Reward::amount), Field("Source", &Reward::source)});
}

Rewards::Rewards() {
  Know(RewardKind::Gem, [](const Reward& reward) {
    AddTo(Player().gems, reward.amount);
    return Record::Player;
  });
  for (const BoosterKind& kind : BoosterKinds::All()) {
    // The name is captured by itself, as the payer is called long after this loop has ended.
    Know(kind.reward, [name = kind.name](const Reward& reward) {
      GameBoosters& stock = The<PlayerRecords>().gameBoosters;
      // Must come before `Find`, whose result is used without a check.
      stock.AddMissing();
      AddTo(stock.Find(name)->count, reward.amount);
      return Record::Boosters;
    });
  }
  Know(RewardKind::Energy, [](const Reward& reward) {
    Player().AddEnergy(float(reward.amount));
    return Record::Player;
  });
}

void Rewards::Grant(const std::vector<Reward>& rewards) {
  AllOrNothing whole;
  // A set, so that two gem rewards in one grant write the player's file once.
  std::set<Record> changed;
  for (const Reward& reward : rewards) {
    auto payer = payers_.find(reward.kind);
    if (payer != payers_.end()) {
      changed.insert(payer->second(reward));
    } else {
      // An unknown kind is only logged; the other rewards are still granted.
      LogError("nobody knows how to give a " + TypeOf<RewardKind>()->Print(&reward.kind));
    }
  }
  for (Record record : changed) Save(record);
  // The news waits until all records are changed and saved, so listeners see the final state.
  for (const Reward& reward : rewards) {
    if (payers_.contains(reward.kind)) The<PlayerNews>().rewardGranted.Raise(reward);
  }
}

void Grant(const std::vector<Reward>& rewards) {
  if (!rewards.empty()) The<Rewards>().Grant(rewards);
}

// Having exactly the price is enough. The gems are taken before `goods` runs, so `goods` already
// sees the lower balance.
bool Pay(int32_t price, GemSinkSources sink, const std::function<void()>& goods) {
  if (Player().gems < price) return false;
  AllOrNothing whole;
  The<FinancialHelper>().UsePlayerGems(price, sink);
  goods();
  return true;
}

}  // namespace tumbro
