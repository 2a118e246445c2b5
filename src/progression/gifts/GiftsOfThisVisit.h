#pragma once
namespace tumbro {

// What need not be remembered longer than until the player comes on another day.
struct GiftsOfThisVisit {
  bool calendarWasShown = false;
  bool welcomeBack = false;  // says the calendar
  bool offlineRewardIsRefused = false;
};

}  // namespace tumbro
