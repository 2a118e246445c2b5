#pragma once
#include "seams/GameLog.h"

namespace tumbro {

// Counts the player's games: offers, tips and revivals go by that. Tells nobody but the leaderboard.
class PlayCounts final : public GameLog {
 public:
  void LogGamePlayStart(bool isChallenge) override;
  void LogGamePlayEnd(bool isChallenge, int32_t currentScore) override;
  void LogTimedGamePlayStart(bool isChallenge) override;
  void LogTimedGamePlayEnd(bool isChallenge, int32_t currentScore) override;
};

}  // namespace tumbro
