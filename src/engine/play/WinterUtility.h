// In the winter theme a move may end with a frozen brick.
#pragma once

namespace tumbro {

class WinterUtility {
 public:
  int snowBallFallTweenID = -1;             // the snowball on its way down, for whom it hits
  bool snowBallAnimationInProgress = false;  // it still rolls

  // Once a move, with a chance that grows with the level.
  bool DecideForFrozenBlock();
  void FreezeOneBlock();
};

}  // namespace tumbro
