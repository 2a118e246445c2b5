// Two small panels that stand before and after a game. The endless game has its banner and its results instead; these
// are those of a challenge, and of whoever opens them.
#pragma once
#include "hud/flow/ChallengePlayers.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Comes from above and goes there again.
class ModalFromAbove : public Dialog {
 protected:
  void MoveAnimationIn() override;
  void MoveAnimationOut() override;
};

// What there is to beat, and the boosters at hand. The game begins when it is closed.
class LevelStartModal final : public ModalFromAbove {
 public:
  static Type Describe();

  Ref<Label> txtGameStartScoreTitle;
  Ref<ChallengePlayers> pnlGameStartHeaderChallenge;
  Ref<Node> txtGameBoosters;

 private:
  void OnDialogEnabled() override;
};

// The score, and the way to the next game. What the game has earned is paid when it opens.
class GameOverModal final : public ModalFromAbove {
 public:
  static Type Describe();
  static void Open(int32_t highScore, const std::string& message);

  Ref<Label> txtFinalScore, txtGameOverMessage, txtGameOverHighScore, txtReplayGameOver;
  Ref<ChallengePlayers> pnlGameOverChallenge;

  void Replay();
  void Back() override;

 private:
  void Fill(int32_t highScore, const std::string& message);
};

}  // namespace tumbro
