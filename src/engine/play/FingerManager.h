// Whether a finger may move bricks now.
#pragma once

namespace tumbro {

class FingerManager {
 public:
  bool allowTap = false;  // the board rests and accepts a move
};

}  // namespace tumbro
