/*
 * Moves gems into the player's piggy bank and keeps the days of its offer. The amount and the end
 * date live in the player's record, so both ways of adding gems call ManagePiggyBankOffer before
 * and after: first to empty a bank whose time is over, then to begin the offer if the new gems
 * charge it.
 */
#include "monetisation/presents/PiggyBank.h"

#include <algorithm>
#include <utility>

#include "analytics/DORevora.h"
#include "engine/outside/PresentUtility.h"
#include "engine/rules/Constants.h"
#include "engine/state/GameData.h"
#include "engine/turn/ScoreManager.h"
#include "monetisation/presents/PresentPrizes.h"
#include "persistence/AllOrNothing.h"
#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"

namespace tumbro {

PiggyBank::Fate PiggyBank::AddPresentToPiggyBank() {
  LogInfo("AddPresentToPiggyBank CALLED");
  auto& pending = The<GameData>().now.currentPresentObject;
  if (!pending) return Fate::Kept;
  ManagePiggyBankOffer();  // the new gems don't go with old ones whose time is over
  UserPref& player = Player();
  int32_t room = Constants::PiggyBankThresholdMax - player.piggyBankAmount;
  if (room <= 0) {
    pending.emplace();
    return Fate::Burnt;
  }
  AllOrNothing whole;
  // What doesn't fit is lost: with room for 5, a present of 12 adds 5 and the result is Filled. A
  // present of exactly 5 is Filled too.
  int32_t added = std::min(room, getPresentObjectGemValue(*pending));
  player.piggyBankAmount += added;
  ManagePiggyBankOffer();
  The<DORevora>().LogPiggyBankAdd(added, DORevora::PiggyBankSource::VIDEO_BLOCK);
  // False leaves the day's tally of gems alone; only the time of the last present is noted.
  The<PresentUtility>().SaveRecordsForPiggyBank(*pending, false);
  The<ScoreManager>().ForgetPresent();
  return added == room ? Fate::Filled : Fate::Kept;
}

void PiggyBank::AddGem() {
  ManagePiggyBankOffer();
  UserPref& player = Player();
  int32_t before = player.piggyBankAmount;
  // The outer max keeps an amount that is already above the limit from being cut down to it.
  player.piggyBankAmount = std::max(before, std::min(before + 1, Constants::PiggyBankThresholdMax));
  SavePlayer();
  ManagePiggyBankOffer();
  The<DORevora>().LogPiggyBankAdd(player.piggyBankAmount - before, DORevora::PiggyBankSource::GAMEOVER);
}

bool PiggyBank::IsCharged() const {
  return Player().piggyBankAmount >= Constants::PiggyBankThresholdMin;
}

bool PiggyBank::IsPiggyOfferActive() const {
  return IsCharged() && The<TimeManager_>().GetUtcTime() < Player().piggyBankOfferEndDate;
}

// A device's clock may be wrong: what it says neither begins the offer nor ends it.
void PiggyBank::ManagePiggyBankOffer() {
  const TimeManager_& clock = The<TimeManager_>();
  if (!clock.HasStartTime()) return;
  DateTime now = clock.GetUtcTime(), latest = now.AddSeconds(Constants::PiggyBankOfferActiveHours * 3600);
  DateTime& end = Player().piggyBankOfferEndDate;
  if (!end.IsMinimum() && end < now) ResetPiggyBankContent();
  // The end is a reference into the player's record, so after a reset it reads as the minimum
  // here. An end further off than a full offer is pulled back to now plus the full hours; a
  // charged bank without an end gets the same.
  if (end > latest || (end.IsMinimum() && IsCharged())) {
    end = latest;
    SavePlayer();
  }
}

void PiggyBank::ResetPiggyBankContent() {
  UserPref& player = Player();
  // The old amount is taken out before it is cleared, since the report at the end needs it.
  int32_t lost = std::exchange(player.piggyBankAmount, 0);
  player.piggyBankOfferEndDate = {};
  player.piggyPopupPromptState = 0;
  SavePlayer();
  The<DORevora>().LogPiggyBankTimeout(lost);
}

int PiggyBank::CalculateExtraRatio() const {
  constexpr int base = 300, least = 50, most = 100;
  // A third of what lies above 300, held between 50 and 100: 450 gems or fewer give 50, 540 give
  // 80, and 600 or more give 100.
  return std::clamp((Player().piggyBankAmount - base) / 3, least, most);
}

}  // namespace tumbro
