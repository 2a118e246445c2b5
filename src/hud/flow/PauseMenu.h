#pragma once
#include "platform/paint/Label.h"
#include "platform/widgets/Button.h"
#include "platform/widgets/Toggle.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Holds the game while it is open, and then lets go of what it held itself.
class PauseMenu final : public Dialog {
 public:
  static Type Describe();

  Ref<Node> pnlAreYouSureOverlay;
  Ref<Label> txtAreYouSureTitle;
  Ref<Label> txtAreYouSureText;
  Ref<Button> btnConfirmButton;
  Ref<Label> txtConfirmButton;
  Ref<Toggle> btnMusicOnOff;
  Ref<Toggle> btnSoundFxOnOff;
  Ref<Label> txtHighScore;
  Ref<Label> txtApplicationVersion;
  std::vector<Ref<Node>> notInActivity;  // what activity levels leave out

  void btnRestartClicked();
  void btnExitClicked();
  void PlayTutorial();
  void TurnMusic_Clicked();
  void TurnSound_Clicked();
  void SupportClicked();
  void HideConfirmation();

  void Hide() override;
  void HideAndCleanUp() override;
  void Destroyed() override;

 protected:
  void OnDialogEnabled() override;
  void MoveAnimationIn() override;
  void MoveAnimationOut() override;

 private:
  void ShowConfirmation(const std::string& title, const std::string& message, const std::string& actionText,
                        std::function<void()> action);
  void GameRestart_Confirmed();
  void GamePlayTutorial_Confirmed();
  void ExitToMenuSingle_Confirmed();
  void HoldGame();
  void ReleaseGame();

  bool holdsGame_ = false;
  bool holdsTimer_ = false;
};

}  // namespace tumbro
