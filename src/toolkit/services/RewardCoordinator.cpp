#include "toolkit/services/RewardCoordinator.h"

#include <algorithm>

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/CommonTools.h"

namespace tumbro {
namespace {

constexpr double pause = .2;

bool IsGift(RewardCoordinator::State state) {
  return state < RewardCoordinator::State::seasonAdvertiser;
}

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
    node->world.Destroy(*this);
  } else {
    instance_ = this;
    arrival_ = node->world.clock.time;
    The<TimeManager_>().newVisit.Add(*this, [this] {
      arrival_ = node->world.clock.time;
      playerIsBusy_ = false;
    });
  }
}

void RewardCoordinator::Update() {
  playerIsBusy_ |= The<BoardLock>().Holders(BoardLock::Touches) + The<Attention>().Holders() > 0;
}

bool RewardCoordinator::AskForShowPanel(State s) {
  if (!instance_) return false;
  State& holder = instance_->myState;
  if (holder == State::Void) {
    holder = s;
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
  return !now.IsMinimum() && now >= CommonTools::GetNextBaseDay(lastShown) &&
         Player().count_TotalGameEnd >= gamesBeforeTheFirst;
}

bool RewardCoordinator::HasRoomFor(State s, double waited) const {
  constexpr double untilGiftsHaveAsked = 1;
  double now = node->world.clock.time, here = now - arrival_;
  bool interrupts = !news && !gameIsOver && The<Attention>().PlayerHasBegun();
  if (IsGift(s)) return here >= pause && !interrupts;  // the scene is seen first, and knows what it shows
  if (now - giftAsked_ < 2 * pause) return false;
  bool toldOnlyOnce = s == State::seasonEnd || s == State::seasonPurchase;
  return news && std::min(here, waited) >= untilGiftsHaveAsked && (toldOnlyOnce || !playerIsBusy_);
}

bool RewardCoordinator::Waits(const Component& who, State s) {
  return who.HasCall(WaitingFor(s));
}

void RewardCoordinator::KeepNewsAway() {
  if (instance_) instance_->playerIsBusy_ = true;
}

void RewardCoordinator::OpenInTurn(Component& who, State s, std::function<void()> open) {
  if (!Waits(who, s)) Ask(who, s, std::move(open), 0);
}

void RewardCoordinator::Ask(Component& who, State s, std::function<void()> open, double waited) {
  if (instance_ && IsGift(s)) instance_->giftAsked_ = who.node->world.clock.time;
  bool free = instance_ && instance_->myState == State::Void && The<Attention>().PanelMayOpen();
  if (free && instance_->HasRoomFor(s, waited) && AskForShowPanel(s)) return open();
  who.After(
      pause, [&who, s, open = std::move(open), waited] { Ask(who, s, open, waited + pause); }, WaitingFor(s));
}

}  // namespace tumbro
