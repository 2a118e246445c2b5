// What a game needs of the screen around its board, at its beginning and at its end. All else is told by `GameNews`.
#pragma once

namespace tumbro {

class GUIManager {
 public:
  virtual ~GUIManager() = default;

  // Play begins when the player confirms.
  virtual void ShowLevelStartModal() {}
  virtual void ShowTutorial1stStepModal() {}
  virtual void ShowTutorialEndWithCurtainAnimation() {}

  // The first two clear the board, hold the turn meanwhile, and go on with the screen that fits.
  virtual void FindAndAnimateCrashedBlocksForRevival() {}
  virtual void FindAndAnimateCrashedBlocksOnGameOver(bool /*boardCleared*/) {}
  virtual void ShowGameOverFull() {}
};

}  // namespace tumbro
