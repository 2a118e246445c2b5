// A game against somebody else's score.
#pragma once
#include <cstdint>
#include <string>

namespace tumbro {

struct ChallengeData {
  std::string challengeId;
  bool createChallengeOnGameEnd = false;  // the opponent plays after this game
  bool amIChallenger = false;
  int32_t scoreToBeat = -1;  // below 0: the opponent hasn't played yet
  std::string opponentId, opponentFbId, opponentName;

  bool WaitsForOpponent() const { return createChallengeOnGameEnd || scoreToBeat < 0; }
};

}  // namespace tumbro
