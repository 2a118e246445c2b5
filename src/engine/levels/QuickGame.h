// A game without a scene, classic or an activity level: the turn loop's steps in their order, with nothing to wait for.
// Bots play it.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "engine/levels/ActivityLevel.h"
#include "engine/levels/LevelDiff.h"
#include "engine/levels/LevelFlow.h"
#include "engine/rules/Clearing.h"
#include "engine/rules/Falling.h"
#include "platform/base/Random.h"

namespace tumbro {

class QuickGame {
 public:
  QuickGame(const Levels& levels, uint64_t seed);
  QuickGame(const Levels& levels, const LevelConfig& activity, SpecialBrickConfig&, uint64_t seed);
  QuickGame(const QuickGame&) = delete;

  // A new game, its first rows risen.
  void Start();
  // Makes the move and all that follows from it. False when the way isn't free.
  bool Move(int32_t brickId, int columns);
  // One step of a turn. False when the board is at rest.
  bool Step();

  bool IsOver() const { return board.levelOver.has_value(); }

  Random random;
  Board board;
  std::vector<Brick> nextBrickList;
  LevelDiff levelDiff;
  LevelFlow levelFlow;
  int moves = 0;
  int rowsCleared = 0;
  int bricksCleared = 0;
  int bonusBricksCleared = 0;
  std::vector<BrickFeature> cleared;                // by the last move
  std::function<void(const Brick&)> targetCleared;  // in activity levels

 private:
  void Settle();
  void PushRow();
  void Preview();
  int RowsToKeep() const;

  std::optional<LevelConfig> activity_;
  SpecialBrickConfig* special_ = nullptr;
  PresentRules presents_;
  std::vector<BrickFall> falls_;
  ClearStep step_;
  RowPush push_;
};

}  // namespace tumbro
