/*
 * Decides whether a special offer runs now, from the start, end, pack name and pack number in the
 * player's record. No timer drives it: a question to IsAnyOfferActive brings the record up to
 * date, saves it and gives the answer. An offer that is over makes PlanNext write the times of the
 * next one.
 */
#include "monetisation/shop/OfferClock.h"

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

using std::chrono::days;
using std::chrono::hours;

constexpr days welcomeOfferDuration{3};
constexpr hours periodicOfferDuration{12};
constexpr days longestGap{6};
constexpr const char* welcome = "WelcomeOffer";
constexpr const char* periodic = "LongTimeOffer";
constexpr const char* none = "None";

bool IsFree(const std::string& pack) {
  return pack.empty() || pack == none;
}

// The first offer comes once more to those who were away when it was due again.
void ChoosePack(UserPref& player) {
  bool first = player.welcomeOfferPackNo <= 1;
  player.activeOfferPack = first ? welcome : periodic;
  player.welcomeOfferPackNo = first ? 1 : player.welcomeOfferPackNo + 1;
}

}  // namespace

// Drawn once per object, in minutes: an offer of twelve hours that starts 240 to 60 minutes back
// has 8 to 11 hours left.
OfferClock::OfferClock() : ts_NewOfferStartedBack(The<Random>().Range(-240, -60)) {}

Ticks OfferClock::GetTimeIntervalBetweenOffers() {
  return days(Player().welcomeOfferPackNo < 4 ? 2 : longestGap.count());
}

bool OfferClock::IsAnyOfferActive() {
  if (!The<TimeManager_>().HasStartTime()) return false;  // a device's clock may be wrong, and an offer lost by it
  CheckOfferState();
  SavePlayer();
  return Player().welcomeOfferCountDownStarted;
}

void OfferClock::CheckOfferState() {
  UserPref& player = Player();
  DateTime& start = player.welcomeOfferStartDate;
  DateTime& end = player.welcomeOfferEndDate;
  DateTime now = The<TimeManager_>().GetUtcTime();
  if (start.IsMinimum()) {
    start = now;
    end = now + welcomeOfferDuration;
    player.activeOfferPack = welcome;
    player.welcomeOfferPackNo = 1;
    player.welcomeOfferCountDownStarted = true;
    return;
  }
  // A record with a start but no end counts as the welcome offer.
  if (end.IsMinimum()) end = start + welcomeOfferDuration;
  // PlanNext sets a start at most longestGap after an end that has passed, so a later one can't
  // come from a steady clock. With the end at now, PlanNext puts the start one gap ahead.
  if (start > now + longestGap) end = now;  // a clock had been wrong, and the next offer would be years away
  if (end <= now) {
    PlanNext(now);
  } else if (end > now && start < now && IsFree(player.activeOfferPack)) {
    ChoosePack(player);
  }

  // Reckoned after PlanNext, which may have set a start in the past: then the offer runs from this
  // very call on.
  player.welcomeOfferCountDownStarted = start < now && now < end;
  if (player.welcomeOfferCountDownStarted && IsFree(player.activeOfferPack)) player.activeOfferPack = periodic;
}

void OfferClock::PlanNext(const DateTime& now) {
  UserPref& player = Player();
  DateTime& start = player.welcomeOfferStartDate;
  DateTime& end = player.welcomeOfferEndDate;
  Ticks gap = GetTimeIntervalBetweenOffers();
  player.activeOfferPack = none;
  // With a gap of 2 days, an offer that ended 3 days ago is followed by one already running; one
  // that ended yesterday, by one that starts tomorrow.
  if (now - end >= gap) {
    start = now + ts_NewOfferStartedBack;
    player.welcomeOfferPackNo++;
    player.activeOfferPack = periodic;
  } else {
    start = end + gap;
  }
  // Comes last, because the start above is still reckoned from the old end.
  end = start + periodicOfferDuration;
}

}  // namespace tumbro
