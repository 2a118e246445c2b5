/*
 * Declares the pause dialog: labels filled when it opens, click handlers bound by name through
 * Describe, and private steps that wait for the player's yes.
 */
#pragma once
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Holds the game while it is open.
class PauseMenu final : public Dialog {
 public:
  static Type Describe();

  Ref<Label> txtRestartButton;
  Ref<Label> txtHighScore;
  Ref<Label> txtApplicationVersion;
  Ref<Node> best;                        // not before there is one
  std::vector<Ref<Node>> notInActivity;  // what activity levels leave out

  void btnRestartClicked();
  void btnExitClicked();
  void PlayTutorial();
  void SupportClicked();
  void SaveGameClicked();
  void LoadGameClicked();

  void Hide() override;

 protected:
  void OnDialogEnabled() override;
  void MoveAnimationIn() override;
  void MoveAnimationOut() override;

 private:
  // Takes the step to run as a member pointer, so one question serves them all. Unless told
  // otherwise, the question treats a yes as losing something.
  void AskFirst(const std::string& title, const std::string& text, const std::string& yes,
                void (PauseMenu::*confirmed)(), Loses = Loses::Something);
  void GameRestart_Confirmed();
  void GameEndChallenge_Confirmed();
  void GamePlayTutorial_Confirmed();
  void ExitToMenuSingle_Confirmed();
};

}  // namespace tumbro
