#include "toolkit/services/RewardCoordinator.h"

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/CommonTools.h"

namespace tumbro {
namespace {

std::string NameOf(RewardCoordinator::State state) {
  return TypeOf<RewardCoordinator::State>()->Print(&state);
}

}  // namespace

Type RewardCoordinator::Describe() {
  return Described<RewardCoordinator>("RewardCoordinator", {Field("myState", &RewardCoordinator::myState)});
}

void RewardCoordinator::Created() {
  if (instance_) {
    node->world.Destroy(*this);
  } else {
    instance_ = this;
  }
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

void RewardCoordinator::OpenInTurn(Component& who, State s, std::function<void()> open) {
  constexpr double pause = .2;
  BoardLock& board = The<BoardLock>();
  bool free = board.GameStands() ? board.BetweenMoves() : board.Holders(BoardLock::Touches) == 0;
  if (free && instance_ && instance_->myState == State::Void && AskForShowPanel(s)) return open();
  who.After(pause, [&who, s, open = std::move(open)] { OpenInTurn(who, s, open); });
}

}  // namespace tumbro
