#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "toolkit/dialogs/GUIEventListener.h"

namespace tumbro {

class ButtonHandlers final : public GUIEventListener {
 public:
  void TutorialEndThirdStep() override;
  void GameMessageImageContinue_Clicked(std::string_view messageType) override;
  void PauseGame() override;
  void GoHome() override;
  void ShowLeaderBoard() override;

 private:
  void WaitAndUseBooster(std::string_view messageType);
};

// What templates of the game screen wire their buttons to.
class GameButtons final : public Component {
 public:
  static Type Describe();

  void PauseGame();
  void BuyGems();
  void TutorialEndThirdStep();
  void ShowTutorial1stStepModalAfterAction();
  void ShowGameOverModal();
  void LevelFinishRestart_Clicked();  // to what is planned next, else to a new game
};

}  // namespace tumbro
