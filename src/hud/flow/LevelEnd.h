// How a game ends: the monster eats the bricks, may offer to go on with an empty board, else shuts its mouth, and the
// results follow.
#pragma once
#include "platform/base/Ref.h"

namespace tumbro {

class RevivalManager;

class LevelEnd {
 public:
  void FindAndAnimateCrashedBlocksForRevival();
  void FindAndAnimateCrashedBlocksOnGameOver(bool boardCleared);
  // Where a brick enters the mouth, by its width and its middle.
  static float DetermineLevelEndAnimationTargetX(int width, float x);

  void ShowRevivalOption();
  void CancelRevivalOption();  // no more offers in this game
  void HideRevivalPopupAndContinueGameFlow();

  void ShowGameOverFull();
  void ShowGameOverModal();  // in place of it

 private:
  void OfferRevival();

  Ref<RevivalManager> offer_;
};

}  // namespace tumbro
