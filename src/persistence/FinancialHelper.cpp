#include "persistence/FinancialHelper.h"

#include <cstdlib>

#include "persistence/IOManager.h"
#include "persistence/RunningGame.h"
#include "platform/scene/Services.h"
#include "seams/DORevora.h"
#include "seams/GameAnalytics.h"

namespace tumbro {
namespace {

std::string ItemIdOf(GemEarnedSources source, const std::string& name) {
  switch (source) {
    case GemEarnedSources::BonusBlock:
      return "Level_" + std::to_string(The<RunningGame>().CurrentLevel());
    case GemEarnedSources::RankUpReward:
      return "Rank_" + std::to_string(The<PlayerRecords>().userPref.shamanRank);
    case GemEarnedSources::TribeReward:
      return "Tribe_";
    case GemEarnedSources::DailyReward:
    case GemEarnedSources::OfflineReward:
    case GemEarnedSources::SeasonReward:
    case GemEarnedSources::MailReward:
    case GemEarnedSources::ShamanTreasure:
      return name;
    default:
      return {};
  }
}

}  // namespace

void FinancialHelper::UsePlayerGems(int32_t amount, GemSinkSources) {
  UserPref& userPref = The<PlayerRecords>().userPref;
  userPref.gems -= amount;
  userPref.gemSpent += amount;
  The<IOManager>().SaveUserPref(userPref, false);
}

void FinancialHelper::AddPlayerGems_NoPurchase(int32_t amount, GemEarnedSources source) {
  UserPref& userPref = The<PlayerRecords>().userPref;
  userPref.gems += amount;
  The<IOManager>().SaveUserPref(userPref, false);
  The<DORevora>().LogGemsAdd(source, std::abs(amount));
  std::string name = TypeOf<GemEarnedSources>()->Print(&source);
  The<GameAnalytics>().NewResourceEvent(GameAnalytics::FlowType::Source, "Gem", amount, name, ItemIdOf(source, name));
}

}  // namespace tumbro
