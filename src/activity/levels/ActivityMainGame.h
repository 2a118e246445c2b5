// The running activity level: its steps and goals, as the board tells of them.
#pragma once
#include "activity/levels/ActivityRules.h"
#include "activity/levels/LevelReferee.h"
#include "engine/outside/PuzzleActivityMainGame.h"
#include "platform/base/Event.h"
#include "platform/base/Geometry.h"

namespace tumbro {

class ActivityMainGame {
 public:
  ActivityMainGame() : rules_(GetActivityRules()), specialBricks_(rules_.specialBrickConfig) {}

  // When its scene begins. Nothing of the level before it stays.
  void Begin();
  const LevelConfig& CurrentLevelConfig() const { return level_; }
  const LevelReferee& Referee() const { return referee_; }
  SpecialBricks& Special() { return specialBricks_; }

  void MoveBrick();
  void DestroyBrick(const Brick&, Vec2 position);

  // Extra steps: the next offer, and taking it. False, and nothing happens, when the player has too few gems.
  const PlusStep5Config& GetCurrentPlusStep5Config() const { return rules_.GetConfigByRevivalCount(plusStep5Count_); }
  bool BuySteps();

  Event<> stepsChanged;
  Event<size_t, Vec2> goalCounted;  // which one, and where the brick was

 private:
  void Win();

  ActivityRules rules_;
  LevelConfig level_;
  LevelReferee referee_;
  int32_t plusStep5Count_ = 0;  // bought in this level
  SpecialBricks specialBricks_;
};

// How the board sees it.
class ActivityMainGameOfBoard final : public PuzzleActivityMainGame {
 public:
  SpecialBrickConfig* GetSpecialBrickConfig() override;
  int GetRemainingStepNum() override;
};

}  // namespace tumbro
