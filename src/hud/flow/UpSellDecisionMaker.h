// Offers and hints that come without being asked for, each at its time and never too often.
#pragma once
#include <string>

namespace tumbro {

class UpSellDecisionMaker {
 public:
  // True when one will open.
  bool DecideToShowWelcomePackPopup_OnGameEnd();
  bool DecideToShowWelcomePackPopup_OnHomeScreen();
  bool DecideToShowPiggyPopup_OnGameEnd() { return DecideToShowPiggyPopup(2); }
  bool DecideToShowPiggyPopup_OnHomeScreen() { return DecideToShowPiggyPopup(0); }

  // The board is in danger: a message about a booster, or one of their icons shakes.
  void DecideToProposeBoosterOnDanger();

  // Of the gift that came before the calendar: "Available" or how long it takes, and which booster it owes the player,
  // or `rewardType` when that has been given.
  static std::string DailyRewardAvailable();
  static std::string checkIfAllBoostersGiven(const std::string& rewardType);

 private:
  bool DecideToShowPiggyPopup(float delay);
  void ShowWelcomePack(const char* source, float delay);
  void ShakeOneBoosterIcon();
};

}  // namespace tumbro
