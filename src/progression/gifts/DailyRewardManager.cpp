/*
 * Brings up the calendar of daily gifts, by itself when its turn comes or through a button.
 * SetInternetTime receives the time, lets DailyCalendar::Check decide and chooses between panel
 * and button. Both ways to the panel first obtain the slot of the RewardCoordinator, and it has to
 * be given back when the panel closes, can't be made or is no longer needed. What was shown is
 * kept in GiftsOfThisVisit, outside this component.
 */
#include "progression/gifts/DailyRewardManager.h"

#include "persistence/time/TimeManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "progression/gifts/DailyRewardUI_Integrator.h"
#include "progression/gifts/GiftsOfThisVisit.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {
namespace {

constexpr auto slot = RewardCoordinator::State::DailyReward;

bool PlaysAlready() {
  return The<Scenes>().Active() == "LevelCommonScene" && The<Attention>().PlayerHasBegun();
}

}  // namespace

Type DailyRewardManager::Describe() {
  return Described<DailyRewardManager>("DailyRewardManager", {});
}

void DailyRewardManager::Started() {
  constexpr double timePassedAfterStartingGame = 30;
  DateTime now = The<TimeManager_>().GetEnterTime(*this);
  if (!now.IsMinimum()) return SetInternetTime(now);
  if (The<Scenes>().Active() != "LevelCommonScene") return;
  // Reached only in a level that started without a known time. If the time arrives after these 30
  // seconds, the button appears instead of a panel in the middle of the game.
  After(timePassedAfterStartingGame, [this] { readyToShowDailyRewardDuringGame = false; });
}

void DailyRewardManager::SetInternetTime(DateTime now) {
  if (calendar_ && !calendar_->IsHiding()) {  // it was left open: first comes the gift that lies there
    // The manager may be gone when the calendar closes, so the reference is checked before use.
    calendar_->AddOnHideCompleteAction([self = Ref(*this), now] {
      if (self) self->SetInternetTime(now);
    });
    return;
  }
  // The exchange returns the previous time. If that was a real one, the player has come back to a
  // running game, and the limit set in Started is lifted.
  bool isBack = !std::exchange(now_, now).IsMinimum();
  if (isBack) readyToShowDailyRewardDuringGame = true;
  GiftsOfThisVisit& visit = The<GiftsOfThisVisit>();
  DailyCalendar::Due due = DailyCalendar::Check(now);
  if (due.what == DailyCalendar::Due::Nothing) return;
  // Left alone for a waiting gift, because Check reports welcomeBack only along with a new one,
  // and the calendar still needs the earlier answer.
  if (due.what == DailyCalendar::Due::Gift) visit.welcomeBack = due.welcomeBack;
  if (visit.calendarWasShown || !readyToShowDailyRewardDuringGame) {
    ShowRewardBtn();
  } else {
    ActiveDailyReward();
  }
}

void DailyRewardManager::ActiveDailyReward() {
  RewardCoordinator::OpenInTurn(*this, slot, [this] {
    // The turn may come much later, and by then the player can have used the button. The slot is
    // then returned at once instead of opening the calendar twice.
    bool opened = The<GiftsOfThisVisit>().calendarWasShown;  // by hand
    opened ? RewardCoordinator::OnClosePanel(slot) : OpenPanel();
  });
  if (PlaysAlready()) ShowRewardBtn();  // or he waits until the game is over
}

void DailyRewardManager::ShowDailyRewardManually() {
  UILoader::Instance().WhenFree(0, [self = Ref(*this)] {
    if (self && RewardCoordinator::AskForShowPanel(slot)) self->OpenPanel();
  });
}

// The caller must hold the slot already. It is released here if the panel can't be made, and
// otherwise when the calendar has closed.
void DailyRewardManager::OpenPanel() {
  GiftsOfThisVisit& visit = The<GiftsOfThisVisit>();
  auto* calendar =
      UILoader::Instance().PushDialog<DailyRewardUI_Integrator>("Prefabs/DailyReward/DailyRewardUI"_template);
  if (!calendar) return RewardCoordinator::OnClosePanel(slot);
  calendar_ = calendar;
  visit.calendarWasShown = true;
  The<Attention>().PlayerPauses();
  ShowRewardBtn(false);
  calendar->LoadReward(now_, visit.welcomeBack);
  calendar->AddOnHideCompleteAction([calendar, manager = Ref(*this)] {
    RewardCoordinator::OnClosePanel(slot);
    // If the calendar was closed without showing the reward, the button comes back as the way to
    // it.
    if (manager && !calendar->IsRewardShown()) manager->ShowRewardBtn();
  });
}

void DailyRewardManager::ShowRewardBtn(bool shown) {
  if (auto* button = node->world.FindComponent<ManualDailyReward>(true)) button->ActivateDailyRewardButton(shown);
}

Type ManualDailyReward::Describe() {
  using M = ManualDailyReward;
  return Described<M>("ManualDailyReward", {Field("elixir", &M::elixir)},
                      {Operation("OnclickDailyRewardButton", &M::OnclickDailyRewardButton)});
}

void ManualDailyReward::OnclickDailyRewardButton() {
  ActivateDailyRewardButton(false);
  if (auto* manager = node->world.FindComponent<DailyRewardManager>()) manager->ShowDailyRewardManually();
}

void ManualDailyReward::ActivateDailyRewardButton(bool shown) {
  node->SetActive(shown);
  if (!elixir) return;
  elixir->alpha = shown ? 0 : 1;
  // Hiding the elixir by alpha alone would leave it catching touches, so both switches follow the
  // button: off while it is shown, on when it goes.
  elixir->touchable = elixir->blocksTouches = !shown;
}

}  // namespace tumbro
