/*
 * Tests the rules of the activity levels from small to large: what counts towards a goal, which
 * row data a level accepts, how special bricks are drawn to fit a score, and whether the shipped
 * levels can be won. The first three tests build their levels in code. The last reads the content
 * folder and lets one LevelPlayer play each level many times with fixed seeds, so that the same
 * games are tried on each run.
 */
#include <gtest/gtest.h>

#include <map>

#include "activity/levels/ActivityRules.h"
#include "activity/levels/LevelConfigList.h"
#include "activity/levels/LevelPlayer.h"
#include "engine/levels/ContentTables.h"
#include "platform/base/Log.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"

namespace tumbro {
namespace {

constexpr auto blowing = BrickTypeEnum::Blowing;
constexpr auto normal = BrickTypeEnum::Normal;
using Feature = BrickThemeTypeEnum;

TEST(LevelReferee, CountsWhatTheGoalsWant) {
  LevelConfig level = {.questTargetList = {{.featureId = 3, .target = 2},
                                           {.featureId = -1, .colorId = 1, .target = 2},
                                           {.featureId = 1, .target = 1}},
                       .stepNumber = 3};
  LevelReferee referee(level);
  struct Case {
    Brick brick;
    std::vector<size_t> counted;
  };
  const Case cases[] = {
      {{1, 0, normal, Feature::Stone, 0}, {0}},  // neither colour nor skin matter
      {{1, 1, normal, Feature::Stone, 2}, {0}},  // a plain goal never counts what still has a feature
      {{1, 1, normal, Feature::Stone, 2}, {}},   // reached
      {{1, 1, normal, Feature::Normal, 0}, {}},  // another skin
      {{1, 1, normal, Feature::Normal, 2}, {1}},
      {{1, 1, blowing, Feature::Normal, 2}, {2}},  // lighting bricks have no colour
      {{1, 1, normal, Feature::Vine, 2}, {}},
      {{1, 1, normal, Feature::Normal, 2}, {1}},
  };
  // The referee keeps its counts from case to case, so the order matters. Goal 0 fills with cases
  // 0 and 1, goal 2 with case 5, goal 1 with cases 4 and 7, and so the last brick completes them
  // all.
  for (const Case& one : cases) {
    EXPECT_FALSE(referee.AllComplete());
    EXPECT_EQ(referee.Count(one.brick), one.counted) << &one - cases;
  }
  EXPECT_TRUE(referee.AllComplete());
}

TEST(LevelConfig, ReadsItsRowsAndRefusesBadOnes) {
  LevelConfig level = {
      .questTargetList = {{.target = 1}}, .stepNumber = 1, .enabledSpecialBrick = {EnabledSpecialBrick::VINE}};
  // A -1 ends a row. The 11 after the last -1 is never closed, and Init leaves it out of the rows.
  level.serializedStageRowConfig.cells = {13, 0, 224, -1, 3012, 1012, 0, 0, 0, 0, -1, 11};
  level.Init();
  EXPECT_EQ(level.stageRowConfig, (std::vector<std::vector<int32_t>>{{13, 0, 224}, {3012, 1012, 0, 0, 0, 0}}));
  EXPECT_EQ(level.GetContainedSpecialBrick().flags, 6);
  EXPECT_EQ(level.FindFault(), "");
  for (std::vector<int32_t> row : {std::vector<int32_t>{13, -1}, {14, 14, 11, -1}, {15, 0, 0, 0, -1}, {-7, -1}}) {
    LevelConfig bad = level;
    // Init isn't run again, so stageRowConfig still holds the good rows and the fault has to be
    // found in the raw cells.
    bad.serializedStageRowConfig.cells = row;
    EXPECT_NE(bad.FindFault(), "") << row[0];
  }
  level.rowNumMin = 20;
  EXPECT_NE(level.FindFault(), "");
  level.enableOverflow = true;
  EXPECT_EQ(level.FindFault(), "") << "its board grows then";
  const char* empty = "<LevelConfigList><allLevelConfig><LevelConfig/></allLevelConfig></LevelConfigList>";
  EXPECT_THROW(ReadLevelConfigList(empty, "empty"), BadRecord);
}

TEST(SpecialBricks, ComeCloseToTheLevelsDifficulty) {
  SpecialBrickScores scores = {{10, 10, 10, 10}, {40, 40, 40, 40}, {20, 20, 20, 20}, {20, 20, 20, 20}, {30}};
  SpecialBricks special(scores);
  Random random(1);
  using Flag = EnabledSpecialBrick;
  EXPECT_EQ(special.GetARandomFeatureID(2, 100, {Flag::Lighting | Flag::STONE}, random), 3);
  // 0 means no feature: the bird is on offer for 1 but not for 2.
  EXPECT_EQ(special.GetARandomFeatureID(2, 30, {Flag::BIRD}, random), 0);
  EXPECT_EQ(special.GetARandomFeatureID(1, 30, {Flag::BIRD}, random), 6);
  std::map<int32_t, int> drawn;
  for (int i = 0; i < 100; ++i) ++drawn[special.GetARandomFeatureID(1, 20, {Flag::ALL}, random)];
  EXPECT_EQ(drawn.size(), 2u) << "vine and ice are equally near";

  // A centre that runs away from the scores still draws something.
  for (int32_t budget : {0, 25 * 40, 100'000}) {
    // The budget is shared by all 40 bricks: 1000 asks for 25 each, while 0 and 100,000 ask for 0
    // and 2500, outside the scores of 10 to 40.
    special.SetCurrentLevelConfig({.enabledSpecialBrick = {Flag::ALL}, .specialBrickDifficultyScore = budget});
    std::vector<int32_t> codes(40, 212);
    std::vector<int32_t*> chosen;
    for (int32_t& code : codes) chosen.push_back(&code);
    special.ConvertBrickListFeature(chosen, random);
    int sum = 0;
    for (int32_t code : codes) {
      // The feature is added as thousands, so 212 with feature 3 becomes 3212 and the rest of the
      // code must survive.
      EXPECT_EQ(code % 1000, 212);
      EXPECT_GE(code, 1000);
      sum += special.GetDiffScoreByFeatureID(code / 1000, 2);
    }
    if (budget == 1000) {
      EXPECT_NEAR(sum / 40., 25, 5);
    }
  }
}

// Every level that ships: nobody gets stuck for good, and no picture stays without its last piece.
TEST(ActivityLevels, AllCanBeWon) {
  SetLogLevel(LogLevel::Error);
  Levels table = GetLevels();
  LevelPlayer good(table, GetActivityRules().specialBrickConfig, LevelPlayer::Skill::Good);
  constexpr int games = 40;
  int stages = 0;
  for (std::string text;; ++stages) {
    std::string stage = std::to_string(stages);
    auto path = Folders().content / "bundles" / ("puzzlestage_" + stage) / "Assets/ActivityGameEditor/PuzzleStages" /
                ("PuzzleStage_" + stage) / "LevelConfigList.asset";
    // A true result is a failure to read, so the first missing number ends the walk. The check for
    // 4 stages at the end keeps an absent folder from passing with nothing played.
    if (ReadFile(path, text)) break;
    LevelConfigList list = ReadLevelConfigList(text, path.string());
    EXPECT_EQ(list.rewardTypeList.size(), list.rewardNumList.size());
    for (const LevelConfig& level : list.allLevelConfig) {
      int won = 0;
      for (int seed = 0; seed < games; ++seed) won += good.Play(level, uint64_t(seed), level.stepNumber).has_value();
      // With 40 games this asks for 16 wins.
      EXPECT_GE(won, games * 2 / 5) << "picture " << stage << ", level " << level.levelID;
    }
  }
  EXPECT_GE(stages, 4);
}

}  // namespace
}  // namespace tumbro
