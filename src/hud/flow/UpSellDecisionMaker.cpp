/*
 * Decides when the player sees an offer or a hint: the welcome pack, the piggy bank, or a booster
 * while the board is in danger. Each decision tests the player's record and the time since the
 * last showing, then queues a dialog with WhenFree so that it waits for its turn. The dates and
 * states that prevent repetition are kept in the player's record and saved as they change. The
 * piggy bank and booster hints are tested again when their turn comes. Two static helpers answer
 * for the daily gift.
 */
#include "hud/flow/UpSellDecisionMaker.h"

#include <numeric>
#include <vector>

#include "analytics/DORevora.h"
#include "analytics/GameLog.h"
#include "engine/boosters/BoosterIcon.h"
#include "engine/outside/CanvasManager.h"
#include "engine/state/GameData.h"
#include "hud/flow/OfferManager.h"
#include "hud/flow/Shop.h"
#include "hud/results/PiggyBankPanel.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/DialogMessageWithImage.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

using std::chrono::minutes;

// Strictly longer: a showing exactly `span` ago is still too recent.
bool LongerAgo(const DateTime& then, minutes span) {
  return The<TimeManager_>().GetUtcTime() - then > span;
}

// Compares calendar days, not hours: what was shown at 23:50 is no longer of today twenty minutes
// later.
bool Today(const DateTime& date) {
  return date.Date() == DateTime::Now().Date();
}

// Tips are few for players who know their boosters.
bool CouldUseTip(const Booster& booster) {
  // A booster without a kind gets no tip. The kind of rank 1 qualifies even while locked. With
  // `tips` at 3, the third use ends the tips for that booster.
  const BoosterKind* kind = BoosterKinds::Find(booster.boosterName);
  return kind && (booster.unlocked || kind->rank == 1) && Player().boosterUsedTimes[size_t(kind->name)] < kind->tips;
}

// An offer shows itself once, and not to those who are still new.
bool IsNews() {
  constexpr int gamesBefore = 3;  // the one that ends just now is counted when its results open
  const UserPref& player = Player();
  OfferManager& offers = The<OfferManager>();
  // The last showing must be older than the offer's start. ShowWelcomePack sets that date, so the
  // same offer fails here afterwards, while one that starts later passes again.
  return player.count_TotalGameEnd >= gamesBefore && offers.IsAnyOfferActive() && offers.IsForSale() &&
         player.welcomeOfferPopupLastShown < player.welcomeOfferStartDate;
}

// The state and date are written only when the dialog is really asked for. If the bank has been
// emptied while this waited, the record stays as it was and a later decision can still succeed.
void ShowPiggy() {
  if (!The<PiggyBankPanel>().IsPiggyOfferActive()) return;  // it has just been emptied
  The<CanvasManager>().ShowPiggyBankModal();
  Player().piggyPopupPromptState = 1;
  Player().piggyPopupLastShown = DateTime::Now();
  SavePlayer();
}

bool IsTimeForBooster() {
  return LongerAgo(Player().dateBoosterSuggestionLastShown, minutes(15));
}

// By now the danger may be over, or the game.
void ProposeBooster(BoosterName name) {
  // Several proposals may be waiting in the queue. The first to be shown sets the date below, and
  // the rest then fail IsTimeForBooster.
  if (!The<Attention>().BetweenMoves() || The<GameData>().now.dangerZoneList.empty() || !IsTimeForBooster()) return;
  std::string type(BoosterKinds::Of(name).message);
  auto* dialog = UILoader::Instance().PushDialog<DialogMessageWithImage>(UIPrefabs::panelGameMessageWithImage);
  // Without a dialog the date is left alone, so a failed attempt doesn't cost the player the next
  // fifteen minutes of hints.
  if (!dialog) return;
  dialog->init(type);
  const Booster* booster = The<PlayerRecords>().gameBoosters.Find(name);
  // Only a player who has none left is offered a purchase; for the others the message is just a
  // reminder. The booster flies from the dialog's picture, and the result of the purchase goes
  // back to the dialog.
  if (!booster || booster->count <= 0) {
    dialog->Sell(The<Shop>().PriceOf(name), [name, type, dialog] {
      The<DORevora>().LogDangerClick(type);
      return The<Shop>().BuyBooster(name, *dialog->imgGameMessageImage->node);
    });
  }
  Player().dateBoosterSuggestionLastShown = The<TimeManager_>().GetUtcTime();
  SavePlayer();
  The<DORevora>().LogDangerShow(type);
}

}  // namespace

// Whatever is being shown, an offer waits until it is over.
void UpSellDecisionMaker::ShowWelcomePack(const char* source, float delay) {
  The<GameLog>().LogWelcomePackOpened(source);
  UILoader::Instance().WhenFree(delay, [] { UILoader::Instance().PushDialog(UIPrefabs::panelSpecialOffer); });
  // Set when the pack is queued, not when it opens, so that a second decision made in the meantime
  // finds the offer already shown.
  Player().welcomeOfferPopupLastShown = The<TimeManager_>().GetUtcTime();
  SavePlayer();
}

bool UpSellDecisionMaker::DecideToShowWelcomePackPopup_OnGameEnd() {
  const UserPref& player = Player();
  int held = 0, used = std::accumulate(player.boosterUsedTimes.begin(), player.boosterUsedTimes.end(), 0);
  // `unlocked` counts as 0 or 1, so a locked booster adds nothing: two of an unlocked kind and
  // five of a locked one make 2.
  for (const Booster& booster : The<PlayerRecords>().gameBoosters.boosterList) held += booster.unlocked * booster.count;
  LogInfo("DecideToShowWelcomePackPopup_OnGameEnd counted number of boosters: " + std::to_string(held));
  // Aimed at players who use boosters and are running out: at least two uses in all and at most
  // two boosters held.
  bool due = IsNews() && LongerAgo(player.welcomeOfferPopupLastShown, minutes(20)) && used > 1 && held < 3;
  if (due) ShowWelcomePack("GameEnd_Popup", 2);
  return due;
}

bool UpSellDecisionMaker::DecideToShowWelcomePackPopup_OnHomeScreen() {
  const UserPref& player = Player();
  bool due = IsNews() && The<TimeManager_>().GetUtcTime() - player.lastTimeGameOpened >= minutes(5) &&
             LongerAgo(player.welcomeOfferPopupLastShown, minutes(20));
  if (due) ShowWelcomePack("Home_Popup", 0);
  return due;
}

// Where its gems can't be had, its glow at home says enough. Else it is told once.
bool UpSellDecisionMaker::DecideToShowPiggyPopup(float delay) {
  const UserPref& player = Player();
  // ShowPiggy sets the state to 1, which blocks this until the state is 0 again; even then a
  // second showing has to wait for another day.
  bool due = The<OfferManager>().IsForSale() && player.piggyPopupPromptState == 0 &&
             !Today(player.piggyPopupLastShown) && player.piggyBankAmount >= Constants::PiggyBankThresholdMin;
  if (due) UILoader::Instance().WhenFree(delay, ShowPiggy);
  return due;
}

void UpSellDecisionMaker::DecideToProposeBoosterOnDanger() {
  const UserPref& player = Player();
  Random& random = The<Random>();
  // Passes one time in three at best. A failed test leaves `eligible` empty, just as having no
  // suitable booster does, and both end in a shaken icon instead of a message.
  bool considered = random.Below(3) == 1 && IsTimeForBooster() && player.count_TotalGameEnd > 1 &&
                    The<GameData>().board.currentLevel > 4;
  std::vector<BoosterName> eligible;
  for (const Booster& booster : The<PlayerRecords>().gameBoosters.boosterList) {
    if (considered && CouldUseTip(booster)) eligible.push_back(booster.boosterName);
  }
  if (eligible.empty()) return ShakeOneBoosterIcon();
  BoosterName picked = random.Pick(eligible);
  UILoader::Instance().WhenFree(0, [picked] { ProposeBooster(picked); });
}

std::string UpSellDecisionMaker::DailyRewardAvailable() {
  constexpr std::chrono::days pause{1};
  const DateTime& last = Player().dR_LastRewardDate;
  // A gift taken 20 hours ago leaves 4 hours to wait. A date at its minimum means that none has
  // been taken, which makes it available at once.
  Ticks left = last + pause - The<TimeManager_>().GetUtcTime();
  return last.IsMinimum() || left <= Ticks(0) ? "Available" : UtilityTumbro::ConvertTimeSpanToDayHourMinute(left);
}

std::string UpSellDecisionMaker::checkIfAllBoostersGiven(const std::string& rewardType) {
  const UserPref& player = Player();
  const GameBoosters& boosters = The<PlayerRecords>().gameBoosters;
  // Only the first match counts. With CleanBoard unlocked the answer is "Smasher" or `rewardType`,
  // whatever the flags of the other two say.
  if (boosters.IsUnlocked(BoosterName::CleanBoard)) return player.dR_SmasherGiven ? rewardType : "Smasher";
  if (boosters.IsUnlocked(BoosterName::CleanColor)) return player.dR_CollectorGiven ? rewardType : "Collector";
  return player.dR_ChargerGiven ? rewardType : "Charger";
}

void UpSellDecisionMaker::ShakeOneBoosterIcon() {
  const GameBoosters& boosters = The<PlayerRecords>().gameBoosters;
  std::vector<const char*> buttons;
  for (const BoosterKind& kind : BoosterKinds::All()) {
    // The first kind goes in even when locked, so Pick has something to choose from for a player
    // who has unlocked nothing.
    if (buttons.empty() || boosters.IsUnlocked(kind.name)) buttons.push_back(kind.button);
  }
  Node* button = The<World>().Find(The<Random>().Pick(buttons));
  if (!button) return;
  Node* icon = button->GetBelow<BoosterIcon>()->node;
  // The icon jumps to 1.3 times its size and shakes. Its return to normal starts after 3 s and
  // takes 1 s.
  icon->place.scale = {1.3f, 1.3f};
  The<Tweens>().ShakeRotation(*icon, 20.2f, 2);
  The<Tweens>().ScaleTo(*icon, {1, 1}, 1).Delayed(3);
}

}  // namespace tumbro
