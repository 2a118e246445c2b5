/*
 * Matches destroyed bricks with a level's goals and keeps the progress of each. It holds the steps
 * too, but leaves it to the caller to take them off.
 */
#include "activity/levels/LevelReferee.h"

#include <algorithm>

namespace tumbro {
namespace {

constexpr int32_t lighting = 1;

// As in a brick's code.
int32_t FeatureIdOf(const Brick& brick) {
  // The theme is asked before the type, so a themed brick that also blows counts by its theme.
  if (brick.featureType != BrickThemeTypeEnum::Normal) return int32_t(brick.featureType) + 1;
  return brick.brickType == BrickTypeEnum::Blowing ? lighting : 0;
}

}  // namespace

bool LevelGoal::Wants(const Brick& brick) const {
  if (IsComplete() || target.type != QuestTarget::QuestType::DestroyBrick) return false;
  int32_t feature = FeatureIdOf(brick);
  // A goal's featureId below 0 means the same as 0, a brick without a feature.
  if (feature != std::max(target.featureId, 0)) return false;
  // Above 1 the feature alone decides. A blowing brick must also have the right skin, a plain one
  // both skin and colour.
  if (feature > lighting) return true;
  return brick.skinId == target.skinId && (feature == lighting || brick.colorId == target.colorId);
}

LevelReferee::LevelReferee(const LevelConfig& level) : stepNumberCurrent(level.stepNumber) {
  for (const QuestTarget& target : level.questTargetList) goals.push_back({target});
}

std::vector<size_t> LevelReferee::Count(const Brick& brick) {
  std::vector<size_t> counted;
  for (size_t i = 0; i < goals.size(); ++i) {
    if (!goals[i].Wants(brick)) continue;
    ++goals[i].progress;
    counted.push_back(i);
  }
  return counted;
}

// Also true when there are no goals at all.
bool LevelReferee::AllComplete() const {
  return std::all_of(goals.begin(), goals.end(), [](const LevelGoal& goal) { return goal.IsComplete(); });
}

bool LevelReferee::NearlyComplete() const {
  int32_t wanted = 0, missing = 0;
  for (const LevelGoal& goal : goals) {
    wanted += goal.target.target;
    missing += goal.Remaining();
  }
  // Doubling avoids a rounded half: of 15 wanted, 7 missing pass with 14, 8 don't with 16.
  // Progress beyond one goal doesn't make up for another.
  return 2 * missing <= wanted;
}

}  // namespace tumbro
