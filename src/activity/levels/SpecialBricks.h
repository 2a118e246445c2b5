// Dresses the bricks of generated rows: every one gets a colour, and some a feature, so that together they come close
// to what the level wants to be difficult.
#pragma once
#include <vector>

#include "engine/levels/ActivityLevel.h"

namespace tumbro {

// How much harder a feature makes a level, by the brick's length; birds have a length of 1 only.
struct SpecialBrickScores {
  std::vector<int32_t> lightingBrickDifficultyScore, stoneBrickDifficultyScore, vineBrickDifficultyScore,
      iceBrickDifficultyScore, birdBrickDifficultyScore;
  int32_t sourceLine = 0;

  std::string FindFault() const;
  static Type Describe();
};

class SpecialBricks final : public SpecialBrickConfig {
 public:
  explicit SpecialBricks(SpecialBrickScores scores);

  void SetCurrentLevelConfig(const LevelConfig&);
  void ConvertBrickListFeature(std::span<int32_t* const> codes, Random&) override;

  // The one of these features whose score lies nearest; 0 for none.
  int32_t GetARandomFeatureID(int length, int32_t score, EnabledSpecialBrick, Random&) const;
  int32_t GetDiffScoreByFeatureID(int32_t feature, int length) const;

 private:
  SpecialBrickScores scores_;
  int32_t minScore_, maxScore_;
  EnabledSpecialBrick enabled_;
  int32_t budget_ = 1;
};

}  // namespace tumbro
