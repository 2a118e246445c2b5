// Plays activity levels without a scene, to find out how many steps they take.
#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "activity/levels/LevelReferee.h"
#include "activity/levels/SpecialBricks.h"
#include "engine/levels/MoveSearch.h"
#include "engine/levels/QuickGame.h"

namespace tumbro {

class LevelPlayer {
 public:
  enum class Skill {
    Careless,  // fills a row when it happens to see how, else slides anything; never thinks of the goals
    Good,      // weighs every slide by the goals that it reaches and by the board that it leaves
  };

  LevelPlayer(const Levels& levels, const SpecialBrickScores& scores, Skill skill)
      : levels_(levels), special_(scores), skill_(skill) {}

  // The steps until all goals were reached; none when the board overflowed or that many weren't enough.
  std::optional<int> Play(const LevelConfig&, uint64_t seed, int mostSteps);

 private:
  struct Outcome {
    Board board;
    LevelReferee referee;
    int rowsCleared = 0;
  };

  std::optional<BlockMovementInfo> Choose(const QuickGame&, const LevelReferee&);
  void Foresee(const QuickGame&, const LevelReferee&, const BlockMovementInfo&, Outcome&);
  void Settle(Outcome&);

  const Levels& levels_;
  SpecialBricks special_;
  Skill skill_;
  Random random_;
  std::vector<BlockMovementInfo> movements_;
  std::vector<BrickFall> falls_;
  ClearStep step_;
  RowPush push_;
};

}  // namespace tumbro
