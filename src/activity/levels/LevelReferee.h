// Counts an activity level's steps and goals. Knows nothing of the scene, so bots play with the same referee.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/levels/ActivityLevel.h"
#include "engine/levels/NewRows.h"

namespace tumbro {

struct LevelGoal {
  QuestTarget target;
  int32_t progress = 0;  // may exceed the target

  bool IsComplete() const { return progress >= target.target; }
  int32_t Remaining() const { return IsComplete() ? 0 : target.target - progress; }
  bool Wants(const Brick&) const;  // one more of these
};

class LevelReferee {
 public:
  LevelReferee() = default;
  explicit LevelReferee(const LevelConfig&);

  int32_t stepNumberCurrent = 0;  // left; may go below 0
  std::vector<LevelGoal> goals;

  // Every goal that the brick counts for, by its place.
  std::vector<size_t> Count(const Brick&);
  bool AllComplete() const;
  bool NearlyComplete() const;  // at least half of all is done
};

}  // namespace tumbro
