/*
 * Gives one slot to panels that want to open by themselves and holds the player's touches while a
 * gift is on its way. OpenInTurn leads to Ask, which puts itself off by named calls on the asking
 * component until the slot is free and HasRoomFor agrees; then it takes the slot and opens. Each
 * ask for a gift leaves its time, from which Update decides every frame whether to keep the
 * player. Whoever was given the slot must hand it back through OnClosePanel with the same state,
 * or nobody else gets a turn.
 */
#include "toolkit/services/RewardCoordinator.h"

#include <algorithm>

#include "persistence/Player.h"
#include "persistence/time/TimeHelper.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/CommonTools.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

constexpr double betweenQuestions = .2;
constexpr double patience = 5;  // nobody is kept for ever

std::string NameOf(RewardCoordinator::State state) {
  return TypeOf<RewardCoordinator::State>()->Print(&state);
}

std::string WaitingFor(RewardCoordinator::State state) {
  return "turn of " + NameOf(state);
}

}  // namespace

Type RewardCoordinator::Describe() {
  return Described<RewardCoordinator>(
      "RewardCoordinator", {Field("myState", &RewardCoordinator::myState), Field("news", &RewardCoordinator::news)});
}

void RewardCoordinator::Created() {
  if (instance_) {
    // The first one stays; a second would split the slot.
    node->world.Destroy(*this);
  } else {
    instance_ = this;
    arrival_ = node->world.clock.time;
    patience_ = patience;
    The<TimeManager_>().newVisit.Add(*this, [this] {
      arrival_ = node->world.clock.time;
      patience_ = patience;
      playerIsBusy_ = false;
    });
  }
}

void RewardCoordinator::Update() {
  // Sticks until the next visit. The coordinator's own hold counts as well, so being kept for a
  // gift also puts off news.
  playerIsBusy_ |= The<BoardLock>().Holders(BoardLock::Touches) + The<Attention>().Holders() > 0;
  KeepPlayer(GiftComesNext());
}

// Whatever else is open or celebrates comes before it; from one gift to the next, the first still flies to its counter.
bool RewardCoordinator::GiftComesNext() const {
  // A waiting gift asks about every .2 seconds, so an ask older than .4 is taken to mean that it
  // has opened or its asker is gone.
  bool asked = giftAsked_ >= 0 && node->world.clock.time - giftAsked_ <= 2 * betweenQuestions;
  if (!asked || patience_ <= 0 || Interrupts()) return false;
  const Attention& attention = The<Attention>();
  if (attention.Holders(Attention::Moments) + attention.Holders(Attention::Lessons) > 0) return false;
  // Without taking off its own hold it would see a dialog, let go, and take hold again in the next
  // frame.
  int dialogs = The<BoardLock>().Holders(BoardLock::Touches) - int(keepsPlayer_);
  return dialogs == 0 || attention.Holders(Attention::Landings) > 0;
}

void RewardCoordinator::KeepPlayer(bool keep) {
  constexpr float falling = .2f, lifting = .3f;
  // Runs down only while he is kept; a new visit or a slot given to a panel fills it up again.
  if (keep) patience_ -= node->world.clock.delta;
  if (keep == keepsPlayer_) return;
  keepsPlayer_ = keep;
  if (keep) {
    The<BoardLock>().Hold(*this);
    auto* canvas = SingletonManager::Get<UILoader>();
    if (!canvas) return;
    dusk_ = The<Templates>().Make("toolkit/Dusk"_template, *canvas->node);
    dusk_->SetSiblingIndex(0);                                         // what flies stays in the light
    if (node->world.clock.time - arrival_ < betweenQuestions) return;  // so he has found it
    dusk_->Get<FadeGroup>()->alpha = 0;
    The<Tweens>().FadeTo(*dusk_, 1, falling);
  } else {
    The<BoardLock>().Release(*this);
    if (!dusk_) return;
    dusk_->Get<FadeGroup>()->blocksTouches = false;
    // The copy keeps to this dusk, as dusk_ may stand for a newer one before the fade ends.
    The<Tweens>().FadeTo(*dusk_, 0, lifting).OnComplete([dusk = dusk_] { dusk->world.Destroy(*dusk); });
  }
}

bool RewardCoordinator::PanelMayOpen() {
  The<BoardLock>().Release(*this);  // it is for the panel that the player is kept
  bool may = The<Attention>().PanelMayOpen();
  if (keepsPlayer_) The<BoardLock>().Hold(*this);
  return may;
}

bool RewardCoordinator::Interrupts() const {
  return !news && !gameIsOver && The<Attention>().PlayerHasBegun();
}

bool RewardCoordinator::AskForShowPanel(State s) {
  if (!instance_) return false;
  State& holder = instance_->myState;
  if (holder == State::Void) {
    holder = s;
    instance_->patience_ = patience;
    return true;
  }
  if (holder == s) {
    LogError("Ask for showing " + NameOf(s) + " but data of the game shows currently we show this page");
  }
  return false;
}

void RewardCoordinator::OnClosePanel(State s) {
  if (!instance_) return;  // it went with its scene
  State& holder = instance_->myState;
  // Only the panel that holds the slot can free it; another's close is logged and changes nothing.
  if (holder == s) {
    holder = State::Void;
  } else if (holder == State::Void) {
    LogError("The data of reward coordinator shows there is no panel but it receive the close of panel " + NameOf(s));
  } else {
    LogError("The data of reward coordinator shows the panel " + NameOf(holder) +
             " is open but it receive the close of panel " + NameOf(s));
  }
}

bool RewardCoordinator::IsDueToday(const DateTime& lastShown) {
  constexpr int gamesBeforeTheFirst = 3;
  DateTime now = The<TimeManager_>().GetCurrentTime();
  return !now.IsMinimum() && TimeHelper::DaysSince(lastShown, now) != 0 &&
         Player().count_TotalGameEnd >= gamesBeforeTheFirst;
}

// At home the shaman's treasure counts as one when it hasn't opened for days: who hurries on, or always comes to a
// gift, would never hear of it.
bool RewardCoordinator::IsGift(State s) const {
  constexpr int tooLong = 5;
  // The order of State counts: what stands before seasonAdvertiser is a gift, so a new state must
  // be put on the right side of it.
  if (s != State::ShamanTreasureEvent || !news) return s < State::seasonAdvertiser;
  DateTime now = The<TimeManager_>().GetCurrentTime();
  return TimeHelper::DaysSince(Player().shamansTreasurePopupLastOpenDate, now) >= tooLong;
}

bool RewardCoordinator::HasRoomFor(State s, double waited) const {
  constexpr double untilGiftsHaveAsked = 1;
  double now = node->world.clock.time, here = now - arrival_;
  // The wait grows by .2 with each refusal, so these are refused about five times first. The
  // shaman's treasure is held to it even when it counts as a gift.
  if (s >= State::seasonAdvertiser && std::min(here, waited) < untilGiftsHaveAsked) return false;
  if (IsGift(s)) return here >= betweenQuestions && !Interrupts();  // the scene is seen first, and knows what it shows
  // The first value of -1 lies far enough back not to hinder news.
  if (now - giftAsked_ < 2 * betweenQuestions) return false;
  bool toldOnlyOnce = s == State::seasonEnd || s == State::seasonPurchase;
  return news && (toldOnlyOnce || !playerIsBusy_);
}

bool RewardCoordinator::Waits(const Component& who, State s) {
  return who.HasCall(WaitingFor(s));
}

void RewardCoordinator::KeepNewsAway() {
  if (instance_) instance_->playerIsBusy_ = true;
}

void RewardCoordinator::OpenInTurn(Component& who, State s, std::function<void()> open, double pause) {
  if (!Waits(who, s)) Ask(who, s, std::move(open), pause, 0);
}

void RewardCoordinator::Ask(Component& who, State s, std::function<void()> open, double pause, double waited) {
  // Noted before the pause is looked at, so a gift still counting down can already keep the
  // player.
  if (instance_ && instance_->IsGift(s)) instance_->giftAsked_ = who.node->world.clock.time;
  if (pause > 0) {
    // A pause of .5 goes in steps of .2, .2 and .1; the wait counts from its end.
    double next = std::min(pause, betweenQuestions);  // whom a gift keeps is kept from now on
    auto goOn = [&who, s, open = std::move(open), left = pause - next] { Ask(who, s, open, left, 0); };
    return who.After(next, goOn, WaitingFor(s));
  }
  bool free = instance_ && instance_->myState == State::Void && instance_->PanelMayOpen();
  // The slot is asked for last, because asking takes it: a refusal by HasRoomFor afterwards would
  // leave it taken with nothing open.
  if (free && instance_->HasRoomFor(s, waited) && AskForShowPanel(s)) return open();
  auto askAgain = [&who, s, open = std::move(open), waited] { Ask(who, s, open, 0, waited + betweenQuestions); };
  who.After(betweenQuestions, askAgain, WaitingFor(s));
}

}  // namespace tumbro
