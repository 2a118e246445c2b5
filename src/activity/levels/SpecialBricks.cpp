/*
 * Chooses features for generated bricks so that their difficulty scores stay near a level's
 * budget. The constructor finds the range of all scores, SetCurrentLevelConfig supplies the budget
 * and the enabled features, and ConvertBrickListFeature then writes features into the brick codes.
 * It needs the level to be set first, since both values are kept between calls.
 */
#include "activity/levels/SpecialBricks.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <utility>

#include "engine/levels/RowDescription.h"

namespace tumbro {
namespace {

using Scores = std::vector<int32_t> SpecialBrickScores::*;
// Position ties three things together: index 2 is the vine list, feature 4 and flag bit 1 << 2. A
// new entry must go to the same place in each.
constexpr std::array<Scores, 5> lists{
    &SpecialBrickScores::lightingBrickDifficultyScore, &SpecialBrickScores::stoneBrickDifficultyScore,
    &SpecialBrickScores::vineBrickDifficultyScore, &SpecialBrickScores::iceBrickDifficultyScore,
    &SpecialBrickScores::birdBrickDifficultyScore};
constexpr std::array features{1, 3, 4, 5, 6};  // in a brick's code, in the order of the lists and of the flags
constexpr int32_t bird = 6;

}  // namespace

Type SpecialBrickScores::Describe() {
  using S = SpecialBrickScores;
  return Described<S>("SpecialBrickConfig",
                      {Field("LightingBrickDifficultyScore", &S::lightingBrickDifficultyScore).Repeated(),
                       Field("StoneBrickDifficultyScore", &S::stoneBrickDifficultyScore).Repeated(),
                       Field("VineBrickDifficultyScore", &S::vineBrickDifficultyScore).Repeated(),
                       Field("IceBrickDifficultyScore", &S::iceBrickDifficultyScore).Repeated(),
                       Field("BirdBrickDifficultyScore", &S::birdBrickDifficultyScore).Repeated()});
}

std::string SpecialBrickScores::FindFault() const {
  for (Scores list : lists) {
    // The bird list stands last and needs a single score; the others need one for each length from
    // 1 to 4.
    size_t needed = list == lists.back() ? 1 : 4;
    if ((this->*list).size() < needed) return "a special brick has no score for every length";
  }
  return {};
}

SpecialBricks::SpecialBricks(SpecialBrickScores scores) : scores_(std::move(scores)) {
  minScore_ = std::numeric_limits<int32_t>::max();
  maxScore_ = std::numeric_limits<int32_t>::min();
  // The range covers all lists, including features that the current level doesn't enable.
  for (Scores list : lists) {
    for (int32_t score : scores_.*list) {
      minScore_ = std::min(minScore_, score);
      maxScore_ = std::max(maxScore_, score);
    }
  }
}

void SpecialBricks::SetCurrentLevelConfig(const LevelConfig& level) {
  enabled_ = level.enabledSpecialBrick;
  // A score of 0 counts as a budget of 1.
  budget_ = level.specialBrickDifficultyScore == 0 ? 1 : level.specialBrickDifficultyScore;
}

// Each brick's score is drawn around a centre, which moves against what the last one got.
void SpecialBricks::ConvertBrickListFeature(std::span<int32_t* const> codes, Random& random) {
  // With a budget of 12, 4 bricks and scores from 1 to 10, wanted is 3, reach 3 and drift 1. The
  // first draw lies between 1 and 6; if the brick gets 5, the centre falls to 2 and the next draw
  // lies between 1 and 5.
  float wanted = float(budget_) / float(codes.size());
  float reach = float(maxScore_ - minScore_) / 3;
  // The division is done in whole numbers: a spread of 9 gives 1, and one below 5 leaves the
  // centre in place.
  float drift = float((maxScore_ - minScore_) / 5);
  float centre = wanted;
  // Codes change in place and the feature is added on, so a brick must arrive without one.
  for (int32_t* code : codes) {
    float lowest = std::max(centre - reach, float(minScore_));
    float highest = std::min(centre + reach, float(maxScore_));
    // With a lowest score of 1, reach 3 and a centre of -5, the bounds come out as 1 and -2 and
    // need swapping.
    if (lowest > highest) std::swap(lowest, highest);  // the centre has left the scores behind
    int length = *code % 10;
    int32_t score = int32_t(std::floor(random.Range(lowest, highest)));
    int32_t feature = GetARandomFeatureID(length, score, enabled_, random);
    // The centre reacts to the score of the chosen feature, not to the number drawn. A plain brick
    // counts as 0.
    float got = float(GetDiffScoreByFeatureID(feature, length));
    if (got > wanted) centre -= drift;
    if (got < wanted) centre += drift;
    *code += feature * activityFeatureUnit;
  }
}

int32_t SpecialBricks::GetARandomFeatureID(int length, int32_t score, EnabledSpecialBrick enabled,
                                           Random& random) const {
  std::vector<int32_t> nearest;
  int32_t least = std::numeric_limits<int32_t>::max();
  for (size_t i = 0; i < features.size(); ++i) {
    if (!(enabled.flags & 1 << i) || (features[i] == bird && length != 1)) continue;
    int32_t distance = std::abs(score - GetDiffScoreByFeatureID(features[i], length));
    if (distance > least) continue;
    // Distances 3, 1, 1 leave the last two: the closer one clears the list, the equal one joins
    // it, and chance decides between them.
    if (distance < least) nearest.clear();
    least = distance;
    nearest.push_back(features[i]);
  }
  return nearest.empty() ? 0 : random.Pick(nearest);
}

int32_t SpecialBricks::GetDiffScoreByFeatureID(int32_t feature, int length) const {
  auto found = std::find(features.begin(), features.end(), feature);
  if (found == features.end()) return 0;
  // Length 1 reads index 0. A length beyond the list makes at() throw.
  return (scores_.*lists[found - features.begin()]).at(feature == bird ? 0 : length - 1);
}

}  // namespace tumbro
