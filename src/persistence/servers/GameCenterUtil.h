// The player at the play-games service: the classic high score goes to the leaderboard once.
#pragma once
#include <cstdint>

namespace tumbro {

class GameCenterUtil {
 public:
  void ShowLeaderBoard();  // signs in first when needed
  void OnPlayerConnectedSaveThisState();
  void SubmitSinglePlayerScore(int32_t score);
  void RateClicked();  // the game's page in the store

  // `UserPref.gameCenterAutoConnectStatus`
  static constexpr int32_t neverTried = 0, connected = 1, triedByItself = 2;
};

}  // namespace tumbro
