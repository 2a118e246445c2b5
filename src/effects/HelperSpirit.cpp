/*
 * Brings a spirit onto the screen from time to time, lets it offer a film, and turns a watched
 * film into a saved promise. A timer leads through CheckForAdConditions to
 * CallHelperSpiritCharacter, and the film's outcome comes back through the callbacks set in
 * Created. The promise itself is the flag helperSpiritRewardActive in the game data: it holds back
 * further spirits and keeps the monster snoring. HelperSpiritRewardActivated ends the sleep once
 * the promise is being kept.
 */
#include "effects/HelperSpirit.h"

#include "engine/scene/MonsterMood.h"
#include "engine/state/GameData.h"
#include "engine/turn/ClearingShow.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type HelperSpirit::Describe() {
  using Spirit = HelperSpirit;
  return Described<Spirit>("HelperSpirit",
                           {Field("helperSpiritCounter", &Spirit::helperSpiritCounter),
                            Field("helperSpiritCheckTime", &Spirit::helperSpiritCheckTime)},
                           {Operation("CallHelperSpiritCharacter", &Spirit::CallHelperSpiritCharacter),
                            Operation("ShowAd", &Spirit::ShowAd), Operation("StunMonster", &Spirit::StunMonster),
                            Operation("SendHelperSpiritCharacterAway", &Spirit::SendHelperSpiritCharacterAway)});
}

void HelperSpirit::Created() {
  film_ = node->Add<FilmOffer>();
  film_->Offer(DORevora::VideoAdsPlacement::VIDEO_IN_GAME_5, DORevora::ButtonName::HELPER_SPIRIT);
  film_->begins = [this] {
    if (helperSpiritObject) helperSpiritObject->HidePopUp();
  };
  film_->ended = [this](RewardedVideo::Outcome outcome) {
    if (outcome == RewardedVideo::Outcome::Rewarded) OnVideoComplete();
  };
  film_->tell = [this](const std::string& why) {
    auto forget = [film = film_] {
      if (film) film->Forget();
    };
    // The spirit speaks the message itself if it can; otherwise a dialog does.
    if (!helperSpiritObject || !helperSpiritObject->Say(why, forget)) Tell(why);
  };
}

void HelperSpirit::Started() {
  constexpr float firstCheck = 60;
  WaitForNextCheck(firstCheck);
  // A promise from a saved game is taken up again: the monster sleeps at once, without the sound
  // that FallAsleep plays.
  if (!The<GameData>().now.helperSpiritRewardActive) return;
  ShowMonster(MonsterMood::Stunned);
  Snore();
}

void HelperSpirit::WaitForNextCheck(float seconds) {
  After(seconds, [this] {
    CheckForAdConditions();
    // Reads the interval after the check, so a change made by the spirit just called already
    // counts for this wait.
    WaitForNextCheck(helperSpiritCheckTime);
  });
}

void HelperSpirit::CheckForAdConditions() {
  const GameData& game = The<GameData>();
  // A second promise while the first one stands would be worth nothing.
  bool wanted = !game.gameOverActive && !game.now.helperSpiritRewardActive;
  if (!helperSpiritObject && wanted && game.highEcpmFlag) CallHelperSpiritCharacter();
}

void HelperSpirit::CallHelperSpiritCharacter() {
  constexpr int gamesBefore = 4, oftenUntil = 2;
  constexpr float seldom = 1800;
  GameData& game = The<GameData>();
  if (Player().count_TotalGameStart < gamesBefore) return;
  Node* made = MakeEffect("effects/HelperSpirit"_template, {}, -6);
  if (!made) return;
  helperSpiritObject = made->Get<HelperSpiritCharacter>();
  helperSpiritObject->helperSpiritManager = this;
  // Uses up the flag, so the next spirit can't come before it has been set again.
  game.highEcpmFlag = false;
  // The first two spirits leave the interval at 300 seconds; with the third the counter is 3, and
  // it grows to 1800.
  if (++helperSpiritCounter > oftenUntil) helperSpiritCheckTime = seldom;
}

void HelperSpirit::ShowAd() {
  film_->Watch();
}

void HelperSpirit::OnVideoComplete() {
  // Granted and saved before looking at the scene, so that the reward isn't lost when the player
  // has already left.
  The<GameData>().now.helperSpiritRewardActive = true;
  The<IOManager>().SaveGameProgress();
  if (node->Doomed()) return;  // the scene was left while the reward was on its way
  bool here = helperSpiritObject && !helperSpiritObject->IsLeaving();
  // A spirit still present stuns the monster first and FallAsleep follows as its callback; without
  // one the monster falls asleep directly.
  here ? StunMonster() : FallAsleep();
}

void HelperSpirit::StunMonster() {
  if (helperSpiritObject && !helperSpiritObject->IsLeaving()) helperSpiritObject->StunMonster([this] { FallAsleep(); });
}

void HelperSpirit::SendHelperSpiritCharacterAway() {
  if (helperSpiritObject && !helperSpiritObject->IsLeaving()) helperSpiritObject->LeaveScene();
}

void HelperSpirit::FallAsleep() {
  ShowMonster(MonsterMood::Stunned);
  The<SoundTrigger>().PlayMonsterStuned();
  Snore();
}

void HelperSpirit::Snore() {
  constexpr float blinking = 2, pause = 60;
  constexpr std::string_view snore = "snore";
  // Drops pending calls of this name, so that a second start can't leave two snoring chains
  // running side by side.
  CancelCalls(snore);
  After(
      blinking,
      [this] {
        // Here the chain ends: once the promise is redeemed, no further call is set.
        if (!The<GameData>().now.helperSpiritRewardActive) return;
        if (!snoring_) snoring_ = MakeEffect("effects/Snore"_template, {6, 9}, -5);
        The<SoundTrigger>().PlayMonsterSleepFunny();
        After(
            pause - blinking, [this] { Snore(); }, snore);
      },
      snore);
}

void HelperSpirit::HelperSpiritRewardActivated() {
  constexpr float spiritsPass = 6;
  After(spiritsPass, [this] {
    ShowMonster(MonsterMood::Awake);
    if (snoring_) node->world.Destroy(*snoring_);
  });
}

}  // namespace tumbro
