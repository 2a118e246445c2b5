// The running activity level.
#pragma once
namespace tumbro {

class SpecialBrickConfig;

class PuzzleActivityMainGame {
 public:
  virtual ~PuzzleActivityMainGame() = default;

  virtual SpecialBrickConfig* GetSpecialBrickConfig() { return nullptr; }  // null outside activity levels
  virtual int GetRemainingStepNum() { return -1; }
};

}  // namespace tumbro
