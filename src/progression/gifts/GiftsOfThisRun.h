#pragma once
namespace tumbro {

// What need not be remembered longer than until the game ends.
struct GiftsOfThisRun {
  bool calendarWasShown = false;
  bool welcomeBack = false;  // says the calendar
  bool offlineRewardIsRefused = false;
};

}  // namespace tumbro
