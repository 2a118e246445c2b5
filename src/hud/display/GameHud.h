/*
 * Implements the engine's GUIManager for the game screen, so that engine code can ask for messages
 * and end sequences without knowing the HUD classes.
 */
#pragma once
#include "engine/outside/GUIManager.h"

namespace tumbro {

class GameHud final : public GUIManager {
 public:
  void ShowLevelStartModal() override;
  void ShowTutorial1stStepModal() override;
  void ShowTutorialEndWithCurtainAnimation() override;

  void FindAndAnimateCrashedBlocksForRevival() override;
  void FindAndAnimateCrashedBlocksOnGameOver(bool boardCleared) override;
  void ShowGameOverFull() override;
};

}  // namespace tumbro
