#include "persistence/records/UserPref.h"

#include <algorithm>
#include <cmath>

#include "persistence/AllOrNothing.h"
#include "persistence/Player.h"
#include "persistence/records/Sums.h"
#include "persistence/time/TimeHelper.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"

namespace tumbro {
namespace {

constexpr double fullRecharge = UserPref::MaxRechargeableEnergy * UserPref::SecondsPerEnergyRecharge;  // seconds

// What energy goes by until the time is known: the device's clock, or that and the minutes by which it was turned back.
// Recharging keeps its start meanwhile. If that were set back, too, the known time would find energy that nobody waited
// for.
constexpr const char* minutesTurnedBack = "EnergyClockTurnedBack";

DateTime DeviceTime() {
  return DateTime::UtcNow().AddSeconds(60. * The<Preferences>().GetInt(minutesTurnedBack));
}

void GoOnFrom(DateTime start) {
  The<Preferences>().SetInt(minutesTurnedBack, int(std::ceil(Seconds(start - DateTime::UtcNow()) / 60)));
  The<Preferences>().Save();
}

void ForgetTurnedBack() {
  if (!The<Preferences>().Has(minutesTurnedBack)) return;
  AllOrNothing whole;  // with the start that no longer needs it
  The<Preferences>().Delete(minutesTurnedBack);
  The<Preferences>().Save();
  SavePlayer();
}

}  // namespace

bool UserPref::AllPuzzleCleared() const {
  return puzzleSaveDatas && !puzzleSaveDatas->empty() &&
         std::all_of(puzzleSaveDatas->begin(), puzzleSaveDatas->end(),
                     [](const auto& data) { return data && data->isCompleted; });
}

DateTime UserPref::CurrentTime() {
  const TimeManager_& clock = The<TimeManager_>();
  DateTime& start = rechargeEnergyStartTime;
  if (!clock.HasStartTime()) {
    if (start > DeviceTime()) GoOnFrom(start);
    return DeviceTime();
  }
  DateTime now = clock.GetUtcTime();
  if (start > now) start = std::min(now, start - (DeviceTime() - now));  // the device has told it, and was ahead
  ForgetTurnedBack();
  return now;
}

void UserPref::FitEveryZone() {
  for (DateTime* moment : {&userHighScoreLastBeaten, &dateBoosterSuggestionLastShown, &dR_LastRewardDate,
                           &firstGameOpen, &rateAppLastShowed, &welcomeOfferStartDate, &welcomeOfferEndDate,
                           &welcomeOfferPopupLastShown, &watchRewardedLastTime, &piggyBankOfferEndDate,
                           &watchRewardedAdLastTimeForPresent, &exitApp_offlineReward,
                           &shareWithFriendsPopupLastOpenDate, &rechargeEnergyStartTime, &activityGuideLastShownTime}) {
    *moment = moment->ToUtc();
  }
  for (DateTime* day : {&lastTimeGameOpened, &lastTimeGameOpenedandRewardsClaimed, &lastRewardDay_PiggyBank,
                        &lastDisplayDay_PresentPopup, &piggyPopupLastShown, &lastDateOfSeasonAds,
                        &lastTimeShowNoAdsNdayPanel, &shamansTreasurePopupLastOpenDate,
                        &themedOfferPopupLastOpenDate}) {
    day->kind = DateTime::Kind::Unspecified;
  }
}

float UserPref::NumRechargeableEnergy() {
  if (rechargeEnergyStartTime.IsMinimum()) return MaxRechargeableEnergy;
  DateTime now = CurrentTime();  // may move the start
  double energy = Seconds(now - rechargeEnergyStartTime) / SecondsPerEnergyRecharge;
  return float(std::clamp(energy, 0., double(MaxRechargeableEnergy)));
}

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
  int seconds = int((1 - (energy - std::floor(energy))) * SecondsPerEnergyRecharge);
  return '(' + TimeHelper::AddZero(seconds / 60) + ':' + TimeHelper::AddZero(seconds % 60) + ')';
}

}  // namespace tumbro
