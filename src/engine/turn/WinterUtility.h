// In the winter theme a move may end with a frozen brick.
#pragma once

namespace tumbro {

class WinterUtility {
 public:
  // Once a move, with a chance that grows with the level.
  bool DecideForFrozenBlock();
  void FreezeOneBlock();
};

}  // namespace tumbro
