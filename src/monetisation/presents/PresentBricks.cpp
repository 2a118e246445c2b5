/*
 * Decides when a present may come and keeps the day's tally of its gems. A present that passes
 * MayCome is drawn, adjusted to what was collected today, and left in currentPresentObject, where
 * PiggyBank finds it. ManageLastDayReward clears the tally on a new day, so it runs before the
 * tally is read or added to.
 */
#include "monetisation/presents/PresentBricks.h"

#include <utility>

#include "analytics/DORevora.h"
#include "engine/state/GameData.h"
#include "monetisation/presents/PiggyBank.h"
#include "monetisation/presents/PresentPrizes.h"
#include "persistence/Player.h"
#include "persistence/time/TimeHelper.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/network/Connection.h"
#include "videos/RewardedVideo.h"

namespace tumbro {
namespace {

constexpr int32_t minScoreLimit = 100;
constexpr auto intervalBetweenPresentBlocks = std::chrono::minutes(2);

bool MayCome(const GameData& game) {
  constexpr int32_t smallest = 5;
  // The interval counts from the last saved record, and a present that went into the piggy bank
  // counts as well.
  if (The<WallClock>().Now() - game.now.lastRewardAdWatchedTime_PiggyBank < intervalBetweenPresentBlocks) return false;
  if (game.now.currentPresentObject || game.board.IsActivity()) return false;
  ManageLastDayReward();
  // At least 5 gems must be left of the day's limit, and the score must be above 100: at exactly
  // 100 none comes.
  return Player().amountLastRewardDay_PiggyBank + smallest <= dailyRewardedAdGemsLimit &&
         game.board.currentScore > minScoreLimit && The<Connection>().Online() && RewardedVideo::Ready();
}

}  // namespace

bool PresentBricks::IsEligibleToCreatePresentBlock_v3() {
  GameData& game = The<GameData>();
  try {
    if (!MayCome(game)) return false;
    Random& random = The<Random>();
    int32_t collected = Player().amountLastRewardDay_PiggyBank;
    // The present is stored only once both calls have succeeded. If either throws, nothing is
    // pending and the answer is false.
    game.now.currentPresentObject = adjustPresentObject(GetPresentObject(random), collected, random);
  } catch (const std::exception& error) {  // the row rises all the same
    LogError(std::string("no present: ") + error.what());
    return false;
  }
  The<DORevora>().LogVideoBlock(DORevora::VideoBlockAction::SHOW_BLOCK);
  return true;
}

void PresentBricks::AddPresentToPiggyBank(const Reward& present) {
  auto& pending = The<GameData>().now.currentPresentObject;
  // PiggyBank takes its present from the pending place, so this one stands there during the call.
  // Whatever was pending before, even nothing, is put back afterwards over what the bank left
  // there.
  std::optional<Reward> running = std::exchange(pending, present);
  The<PiggyBank>().AddPresentToPiggyBank();
  pending = running;
}

void PresentBricks::SaveRecordsForPiggyBank(const Reward& present, bool willAddToTotalAmount) {
  ManageLastDayReward();
  // With true, a present worth 20 gems adds 20 to today's tally. The time is noted either way,
  // which starts the two-minute wait.
  if (willAddToTotalAmount) Player().amountLastRewardDay_PiggyBank += getPresentObjectGemValue(present);
  The<GameData>().now.lastRewardAdWatchedTime_PiggyBank = The<WallClock>().Now();
  SavePlayer();
}

void ManageLastDayReward() {
  UserPref& player = Player();
  // The day changes at the player's local midnight, though the time itself comes from UTC.
  DateTime today = The<TimeManager_>().GetUtcTime().ToLocal().Midnight();
  if (TimeHelper::DaysSince(player.lastRewardDay_PiggyBank, today) == 0) return;
  player.lastRewardDay_PiggyBank = today;
  player.amountLastRewardDay_PiggyBank = 0;
  SavePlayer();
  LogInfo("ManageLastDayReward.. Resetting lastDayRecord");
}

}  // namespace tumbro
