/*
 * Connects what the game and the player's records announce to the analytics services. `ReportNews`
 * registers the listeners; the functions above it translate each piece of news into the calls that
 * the services expect, often several for one event. Gems and boosters can be announced in more
 * than one way, so some handlers skip a case that another one reports. Level numbers are looked up
 * in `GameData` when the news arrives, not carried along.
 */
#include "analytics/ReportNews.h"

#include <cstdlib>

#include "analytics/DORevora.h"
#include "analytics/EngineAnalytics.h"
#include "analytics/GameAnalytics.h"
#include "analytics/GameLog.h"
#include "engine/GameNews.h"
#include "engine/levels/LevelFlow.h"
#include "engine/outside/PuzzleActivityMainGame.h"
#include "engine/state/GameData.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

using FlowType = GameAnalytics::FlowType;

template <class T>
std::string NameOf(T value) {
  // The printed name is what the services receive, so renaming an enumerator's text changes the
  // reports.
  return TypeOf<T>()->Print(&value);
}

std::string ItemIdOf(GemEarnedSources source) {
  switch (source) {
    case GemEarnedSources::BonusBlock:
      // The level is the board's current one: on level 12 the item is "Level_12".
      return "Level_" + std::to_string(The<GameData>().board.currentLevel);
    case GemEarnedSources::RankUpReward:
      return "Rank_" + std::to_string(Player().shamanRank);
    case GemEarnedSources::TribeReward:
      return "Tribe_";
    case GemEarnedSources::DailyReward:
    case GemEarnedSources::OfflineReward:
    case GemEarnedSources::SeasonReward:
    case GemEarnedSources::MailReward:
    case GemEarnedSources::ShamanTreasure:
      return NameOf(source);
    // Sources not listed have no item id, and the event goes out with an empty one.
    default:
      return {};
  }
}

void GemsEarned(int32_t amount, GemEarnedSources source) {
  // `DORevora` gets the size without its sign, `GameAnalytics` the amount as it came.
  The<DORevora>().LogGemsAdd(source, std::abs(amount));
  The<GameAnalytics>().NewResourceEvent(FlowType::Source, "Gem", amount, NameOf(source), ItemIdOf(source));
}

void GemsSpent(int32_t amount, GemSinkSources source) {
  // Without this return a bought booster's gems would be counted twice, as `BoosterBought` sends
  // them as well.
  if (source == GemSinkSources::Booster) return;  // reported with its name
  The<DORevora>().LogGemsSub(source, amount);
  // Every sink but `Booster` reaches `DORevora`, while only a revival goes on to `GameAnalytics`.
  if (source != GemSinkSources::Revival) return;
  The<GameAnalytics>().NewResourceEvent(FlowType::Sink, "Gem", amount, "Revival", "revive");
}

void ApiCalled(const ApiCall& call) {
  auto type = call.api == ApiCall::Api::Sync ? DORevora::ApiType::SYNC : DORevora::ApiType::CONFIG;
  // Success isn't announced separately: an empty error text means that the call worked.
  The<DORevora>().LogApiCall(type, call.error.empty(), call.error, call.seconds);
}

void GameBegun(GameModeEnum mode, bool isChallenge) {
  // Modes other than `TimeBased` all count as a normal start here, whereas `GameEnded` looks for
  // `Normal` explicitly.
  if (mode == GameModeEnum::TimeBased) return The<GameLog>().LogTimedGamePlayStart(isChallenge);
  The<GameLog>().LogGamePlayStart(isChallenge);
}

void GameEnded(const GameEnd& end) {
  using Reason = DORevora::GameEndReason;
  // A game that was broken off goes to `DORevora`, with any reason but a restart told as an exit.
  // Only a real game over goes on to `GameLog` below.
  if (end.reason != GameEnd::Reason::GameOver) {
    bool restart = end.reason == GameEnd::Reason::Restart;
    return The<DORevora>().LogGameEnd(restart ? Reason::RESTART : Reason::EXIT, end.score);
  }
  if (end.mode == GameModeEnum::TimeBased) The<GameLog>().LogTimedGamePlayEnd(false, end.score);
  // A game over in a mode that is neither timed nor normal matches neither line and reports
  // nothing.
  if (end.mode == GameModeEnum::Normal) The<GameLog>().LogGamePlayEnd(false, end.score);
}

void LevelReached(const LevelUp& levelUp) {
  // Only news marked as a new level is reported; the rest is ignored.
  if (!levelUp.newLevel) return;
  The<EngineAnalytics>().CustomEvent("Level Up", {{"LevelNo", std::to_string(levelUp.levelNo)}});
  The<DORevora>().LogAchievedLevelEvent(DORevora::LevelType::IN_GAME_LEVEL, levelUp.levelNo);
}

void ReportWithLevel(const std::string& event) {
  // Read at the moment of the call, so the board must still be on the level that the event belongs
  // to.
  std::string level = std::to_string(The<GameData>().board.currentLevel);
  The<EngineAnalytics>().CustomEvent(event, {{"levelno", level}});
}

void BoosterUsed(BoosterName name) {
  // `CleanColor` is reported under a word of its own; the other boosters take theirs from
  // `BoosterKinds`.
  ReportWithLevel(std::string("Bst") + (name == BoosterName::CleanColor ? "Squirrel" : BoosterKinds::Of(name).word));
  The<GameLog>().LogUseBooster(name);
}

void BoosterBought(BoosterName name, int amount, int32_t gems) {
  The<GameAnalytics>().NewResourceEvent(FlowType::Sink, "Gem", gems, NameOf(name), NameOf(name));
  ReportWithLevel("BoosterBuy" + NameOf(name));
  // The cast carries the number over, so `BoosterName` and `BoosterType` must agree in their
  // values, or the spending is booked on the wrong booster.
  The<DORevora>().LogGemsSub(GemSinkSources::Booster, DORevora::BoosterType(name), gems);
  // The purchase is told from two sides: the gems that were spent above, and here the boosters
  // that were received.
  The<DORevora>().GetBooster(name, amount);
}

void RewardGranted(const Reward& reward) {
  bool ofPicture = reward.source == GemEarnedSources::Puzzle;  // no source that those who count gems know
  // Gems from a puzzle picture are left out of the gem counts, but a booster from the same source
  // is still reported below.
  if (reward.kind == RewardKind::Gem && !ofPicture) GemsEarned(reward.amount, reward.source);
  // Empty for rewards that aren't boosters, such as gems, which are finished at this point.
  auto booster = BoosterOf(reward.kind);
  if (!booster || reward.source == GemEarnedSources::Purchase) return;  // `BoosterBought` reports those
  The<DORevora>().GetBooster(*booster, reward.amount);
  The<EngineAnalytics>().CustomEvent("RewardBooster" + NameOf(*booster));
}

}  // namespace

// Listeners take their services through `The` when news arrives, so nothing is captured here.
void ReportNews() {
  PlayerNews& player = The<PlayerNews>();
  player.rewardGranted.Add(RewardGranted);
  player.gemsSpent.Add(GemsSpent);
  // Account deletion has two listeners, one for the stored reports and one for what `DORevora`
  // remembers.
  player.accountDeleting.Add([] { The<ReportFile>().Delete(); });
  player.accountDeleting.Add([] { The<DORevora>().Forget(); });
  player.recordsSaved.Add([] { The<DORevora>().UpdateUserData(); });
  player.apiCalled.Add(ApiCalled);
  player.playerIdKnown.Add([](auto& type, auto& id) { The<DORevora>().LogPlayerId(type, id); });
  player.failed.Add([](Severity severity, auto& text) { The<GameAnalytics>().NewErrorEvent(severity, text); });

  GameNews& game = The<GameNews>();
  game.gameBegun.Add(GameBegun);
  game.gameEnded.Add(GameEnded);
  game.levelUp.Add(LevelReached);
  game.brickCleared.Add([](int32_t brickId) { The<DORevora>().RemoveBrick(brickId); });
  game.boosterUsed.Add(BoosterUsed);
  game.boosterBought.Add(BoosterBought);
  // Clearing a present and taking it are two steps of the same event, MATCH_BLOCK and COLLECT.
  // What the news says about the present isn't used.
  game.presentCleared.Add([](auto) { The<DORevora>().LogVideoBlock(DORevora::VideoBlockAction::MATCH_BLOCK); });
  game.presentTaken.Add([](auto&, auto) { The<DORevora>().LogVideoBlock(DORevora::VideoBlockAction::COLLECT); });
  game.tutorialFinished.Add([] { The<GameLog>().LogTutorialPlayed(); });
  // Only a win is announced this way, hence the fixed result 1. The steps left are asked for when
  // the news arrives.
  game.activityLevelWon.Add(
      [] { The<DORevora>().LogActivityLevelEnd(1, The<PuzzleActivityMainGame>().GetRemainingStepNum()); });
}

}  // namespace tumbro
