#pragma once
#include "hud/flow/ChallengePlayers.h"

namespace tumbro {

// Where challenges begin: the player, whoever will answer, and a button that sends them both onto the board.
class ChallengeHome final : public Component {
 public:
  static Type Describe();

  Ref<ChallengePlayers> players;

  void BtnNewAutoMatch_Clicked();  // whoever plays next has this score to beat
  void BtnFriends_Clicked();
  void BtnSettings_Clicked();
  void BackButton_Clicked();

  void Started() override;
};

}  // namespace tumbro
