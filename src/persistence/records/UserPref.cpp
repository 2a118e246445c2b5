/*
 * Works out the player's activity energy from the clock and makes the record's times mean the same
 * in every zone. Energy isn't counted up as time passes: a start moment is stored, and a reading
 * divides the time since then by 900 seconds, up to 5 units. What exceeds 5 is a separate count,
 * which is spent first. The energy methods take the time from CurrentTime, which may first move
 * back a start that lies ahead.
 */
#include "persistence/records/UserPref.h"

#include <algorithm>
#include <cmath>

#include "persistence/records/Sums.h"
#include "persistence/time/TimeHelper.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

constexpr double fullRecharge = UserPref::MaxRechargeableEnergy * UserPref::SecondsPerEnergyRecharge;  // seconds

}  // namespace

bool UserPref::AllPuzzleCleared() const {
  return puzzleSaveDatas && !puzzleSaveDatas->empty() &&
         std::all_of(puzzleSaveDatas->begin(), puzzleSaveDatas->end(),
                     [](const auto& data) { return data && data->isCompleted; });
}

DateTime UserPref::CurrentTime() {
  DateTime now = The<TimeManager_>().GetUtcTime();
  // A start at 12:50, set by a device clock that is an hour ahead and read at a true 12:00,
  // becomes 11:50, so ten minutes stay earned.
  DateTime& start = rechargeEnergyStartTime;
  // The device's clock may have told it, and be ahead: what has ripened stays.
  if (start > now) start = std::min(now, start - (DateTime::UtcNow() - now));
  return now;
}

void UserPref::FitEveryZone() {
  for (DateTime* moment :
       {&userHighScoreLastBeaten, &dateBoosterSuggestionLastShown, &dR_LastRewardDate, &firstGameOpen,
        &rateAppLastShowed, &welcomeOfferStartDate, &welcomeOfferEndDate, &welcomeOfferPopupLastShown,
        &watchRewardedLastTime, &piggyBankOfferEndDate, &watchRewardedAdLastTimeForPresent, &exitApp_offlineReward,
        &shareWithFriendsPopupLastOpenDate, &rechargeEnergyStartTime, &activityGuideLastShownTime}) {
    *moment = moment->ToUtc();
  }
  for (DateTime* day :
       {&lastTimeGameOpened, &lastTimeGameOpenedandRewardsClaimed, &lastRewardDay_PiggyBank,
        &lastDisplayDay_PresentPopup, &piggyPopupLastShown, &lastDateOfSeasonAds, &lastTimeShowNoAdsNdayPanel,
        &shamansTreasurePopupLastOpenDate, &themedOfferPopupLastOpenDate}) {
    // Only the label changes, not the digits, so a day can't slip to its neighbour.
    day->kind = DateTime::Kind::Unspecified;
  }
}

float UserPref::NumRechargeableEnergy() {
  if (rechargeEnergyStartTime.IsMinimum()) return MaxRechargeableEnergy;
  DateTime now = CurrentTime();  // may move the start
  double energy = Seconds(now - rechargeEnergyStartTime) / SecondsPerEnergyRecharge;
  return float(std::clamp(energy, 0., double(MaxRechargeableEnergy)));
}

// 2 becomes 2.01, so the start lies 1809 seconds back and reads as 2 again. 7.5 gives two above
// the limit and a full recharge; the half is dropped.
void UserPref::SetEnergy(float energyNum) {
  float energy = std::min(energyNum + 0.01f, float(mostOfAnything));  // rounding down loses no unit
  int whole = energy > 0 ? int(energy) : 0;
  DateTime full = CurrentTime().AddSeconds(-fullRecharge);
  numConsumableEnergy = std::max(0, whole - MaxRechargeableEnergy);
  rechargeEnergyStartTime = whole >= MaxRechargeableEnergy
                                ? full
                                : full.AddSeconds((MaxRechargeableEnergy - double(energy)) * SecondsPerEnergyRecharge);
}

bool UserPref::UseEnergy(const std::function<void()>& OnSuccess, const std::function<void()>& OnNotEnough) {
  if (numConsumableEnergy > 0) {
    numConsumableEnergy--;
  } else if (NumRechargeableEnergy() >= 1) {
    DateTime full = CurrentTime().AddSeconds(-fullRecharge);  // what came after that was lost
    // Spending moves the start 900 seconds later: 3 units, 2700 seconds back, become 2, 1800 back.
    // A start that means "full" is first drawn up to 4500 back, which leaves 4.
    rechargeEnergyStartTime = std::max(rechargeEnergyStartTime, full).AddSeconds(SecondsPerEnergyRecharge);
  } else {
    if (OnNotEnough) OnNotEnough();
    return false;
  }
  if (OnSuccess) OnSuccess();
  return true;
}

std::string UserPref::GetCurrentEnergyNumString() {
  return std::to_string(int(NumEnergy())) + '/' + std::to_string(MaxRechargeableEnergy);
}

std::string UserPref::GetRechargeTimerString() {
  double energy = NumEnergy();
  if (energy >= MaxRechargeableEnergy) return {};
  // 2.5 units leave half of 900, so 450 seconds or "(07:30)"; exactly 2 shows "(15:00)".
  int seconds = int((1 - (energy - std::floor(energy))) * SecondsPerEnergyRecharge);
  return '(' + TimeHelper::AddZero(seconds / 60) + ':' + TimeHelper::AddZero(seconds % 60) + ')';
}

}  // namespace tumbro
