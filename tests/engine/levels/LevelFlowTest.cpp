#include "engine/levels/LevelFlow.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <limits>

#include "engine/levels/ContentTables.h"
#include "engine/levels/MoveSearch.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Moves.h"
#include "platform/base/Random.h"

namespace tumbro {
namespace {

constexpr int32_t endless = std::numeric_limits<int32_t>::max();

Levels ThreeLevels() {
  return {{{.levelNo = 1, .tutorialLevel = 1, .targetLevelUpScore = 20, .brickSetup = {{"2,x,0,0,4,x,x,x"}}},
           {.levelNo = 1, .targetLevelUpScore = 20, .colorList = {{3, 2}, {1, 1}}},
           {.levelNo = 2, .targetLevelUpScore = 60, .colorList = {{0, 5}}},
           {.levelNo = 3, .targetLevelUpScore = endless}}};
}

TEST(LevelFlow, ScoreRaisesTheLevelOneAtATime) {
  Levels levels = ThreeLevels();
  Random random(1);
  Board board;
  LevelFlow flow(levels, random);
  flow.LoadLevelData(board, flow.GetLevelItemToLoad(1, false), LevelFlow::StartingRows::Lay);
  EXPECT_EQ(flow.CurrentLevelColorProbabilityTable(), (ColorProbabilityTable{3, 3, 1}));

  struct Step {
    int score, level;
    float progress;
  };
  const Step steps[] = {{10, 1, .5f}, {100, 2, 1}, {100, 3, 0}, {100'000, 3, 0}};
  for (const Step& step : steps) {
    board.currentScore = step.score;
    flow.CheckLevelUp(board);
    EXPECT_EQ(board.currentLevel, step.level);
    EXPECT_NEAR(flow.Progress(step.score), step.progress, .001);
  }
  EXPECT_EQ(flow.levelUps.size(), 2u);
}

TEST(LevelFlow, ResumedGameKeepsItsRowsAndFindsItsThreshold) {
  Levels levels = ThreeLevels();
  levels.levelListItem.erase(levels.levelListItem.begin() + 2);  // the level below is gone since
  Random random(1);
  Board board;
  LevelFlow flow(levels, random);
  flow.LoadLevelData(board, flow.GetLevelItemToLoad(3, false), LevelFlow::StartingRows::LeaveOut);
  EXPECT_EQ(board.currentLevel, 3);
  EXPECT_EQ(flow.PreviousLevelUpScore(), 20);
  EXPECT_TRUE(flow.startingRows.bricks.empty());
}

TEST(LevelTable, FaultsAreNamed) {
  const std::pair<const char*, void (*)(std::vector<LevelItem>&)> cases[] = {
      {"a gap in the numbers", [](auto& levels) { levels[2].levelNo = 4; }},
      {"a target below the last one", [](auto& levels) { levels[2].targetLevelUpScore = 20; }},
      {"a last level that ends", [](auto& levels) { levels[3].targetLevelUpScore = 1000; }},
      {"an unknown colour", [](auto& levels) { levels[1].colorList[0].colorId = 5; }},
      {"colours without weight", [](auto& levels) { levels[2].colorList[0].probability = 0; }},
      {"a tutorial that scores nothing", [](auto& levels) { levels[0].levelNo = 0; }},
      {"a tutorial at the end", [](auto& levels) { std::rotate(levels.begin(), levels.begin() + 1, levels.end()); }},
      {"a row that is too long", [](auto& levels) { levels[0].brickSetup[0].indexValues = "0,0,0,0,0,0,0,2"; }},
      {"starting rows outside the tutorial", [](auto& levels) { levels[2].brickSetup = {{"0,0,0,0,0,0,0,1"}}; }},
      {"no levels", [](auto& levels) { levels.clear(); }},
  };
  EXPECT_EQ(ThreeLevels().FindFault(), "");
  for (auto [name, spoil] : cases) {
    Levels levels = ThreeLevels();
    spoil(levels.levelListItem);
    EXPECT_NE(levels.FindFault(), "") << name;
  }
}

TEST(LevelTable, ShippedTutorialIsSolvedByItsOneSlide) {
  Levels levels = GetLevels();
  Random random(1);
  Board board;
  LevelFlow flow(levels, random);
  flow.LoadLevelData(board, flow.GetLevelItemToLoad(1, true), LevelFlow::StartingRows::Lay);
  int32_t brick = board.boardMatrix[1][5];
  EXPECT_EQ(board.FindBrick(brick), (Cell{1, 5}));

  ASSERT_TRUE(rules::ObjectDragged(board, brick, -3));
  std::vector<BrickFall> falls;
  ClearStep step;
  EXPECT_TRUE(rules::FallFreeBricks(board, falls));
  EXPECT_TRUE(rules::DestroyBricks(board, step, flow));
  EXPECT_EQ(board.currentScore, 8);
  EXPECT_EQ(board.currentLevel, 1);
}

}  // namespace
}  // namespace tumbro
