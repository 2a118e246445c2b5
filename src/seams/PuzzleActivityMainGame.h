// The running activity level.
#pragma once
#include "platform/base/Geometry.h"

namespace tumbro {

class SpecialBrickConfig;
struct Brick;

class PuzzleActivityMainGame {
 public:
  virtual ~PuzzleActivityMainGame() = default;

  virtual SpecialBrickConfig* GetSpecialBrickConfig() { return nullptr; }  // null outside activity levels
  virtual void NotifyMoveBrick() {}
  virtual void NotifyDestroyBrick(const Brick&, Vec2 /*position*/) {}
  virtual int GetRemainingStepNum() { return -1; }
};

}  // namespace tumbro
