/*
 * Follows a game through its level table: loading a level, rising by score, laying a level's
 * starting rows and resuming later. LevelFlow refers to the table and keeps the present level's
 * colours, bricks and thresholds, while the Board holds score and level. DestroyBricks is given
 * the flow so that a clear can raise the level at once, but the new starting rows wait for
 * LayStartingRows. The other tests read tables from XML, check the shipped ones and spoil a good
 * one to see that FindFault notices.
 */
#include "engine/levels/LevelFlow.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <limits>

#include "engine/levels/ContentTables.h"
#include "engine/levels/MoveSearch.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Moves.h"
#include "platform/base/Random.h"
#include "platform/files/Records.h"

namespace tumbro {
namespace {

// The highest possible score, used as the target of the last level so that it has no end.
constexpr int32_t endless = std::numeric_limits<int32_t>::max();

// The tutorial comes first and shares number 1 with the normal first level. So index 0 is the
// tutorial, and levels 1 to 3 stand at the index equal to their number, which the tests below rely
// on.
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
  // The table lists a colour once per unit of weight: {3, 2} and {1, 1} become 3, 3, 1.
  EXPECT_EQ(flow.CurrentLevelColorProbabilityTable(), (ColorProbabilityTable{3, 3, 1}));

  struct Step {
    int score, level;
    float progress;
  };
  // 10 of 20 is half way. A score of 100 passes both 20 and 60, yet each check raises one level
  // only. In between, (100 - 20) / (60 - 20) would be 2, and progress is held at 1. Level 3 has no
  // end, so progress there stays near 0.
  const Step steps[] = {{10, 1, .5f}, {100, 2, 1}, {100, 3, 0}, {100'000, 3, 0}};
  for (const Step& step : steps) {
    board.currentScore = step.score;
    flow.CheckLevelUp(board);
    EXPECT_EQ(board.currentLevel, step.level);
    EXPECT_NEAR(flow.Progress(step.score), step.progress, .001);
  }
  EXPECT_EQ(flow.levelUps.size(), 2u);
}

// They cover what lies there: a full row must have cleared before.
TEST(LevelFlow, ALevelsStartingRowsComeWhenItsFirstTurnHasCleared) {
  Levels levels = ThreeLevels();
  // A brick is written as its length and, if it isn't plain, its type; x marks a further cell that
  // it covers.
  levels.levelListItem[2].brickSetup = {{"1,0,0,0,0,0,0,0"}, {"0,0,0,0,2Blowing,x,0,0"}};
  Random random(1);
  Board board;
  LevelFlow flow(levels, random);
  flow.LoadLevelData(board, flow.GetLevelItemToLoad(1, false), LevelFlow::StartingRows::Lay);
  // Two full rows, each of two bricks of length 4, so both clear in one step.
  for (int row = 0; row < 2; row++) {
    for (int column = 0; column < 8; column += 4) board.PlaceBrick(row, column, {.brickId = board.TakeBrickId(4)});
  }
  // One point short of level 1's target of 20, so this clear is sure to reach it.
  board.currentScore = 19;
  std::vector<BrickFall> falls;
  ClearStep step;
  ASSERT_TRUE(rules::DestroyBricks(board, step, flow));
  EXPECT_EQ(step.rowsCleared, 2);
  EXPECT_EQ(board.currentLevel, 2);
  // The level has already risen, but its rows must not be on the board yet.
  EXPECT_TRUE(board.boardMatrix.RowEmpty(0));
  // Stands in the way of the rows to come, at a cell they leave empty. It is displaced all the
  // same, and the loss of a Present is reported separately.
  board.PlaceBrick(0, 3, {.brickId = board.TakeBrickId(1), .brickType = BrickTypeEnum::Present});
  EXPECT_TRUE(flow.LayStartingRows(board));
  EXPECT_TRUE(flow.startingRows.presentDisplaced);
  // The rows were laid by the first call, so nothing is left to lay.
  EXPECT_FALSE(flow.LayStartingRows(board));
  // The setup is written from the top down: its last line lies in row 0 and the one before it in
  // row 1.
  EXPECT_EQ(BrickLengthOf(board.boardMatrix[0][4]), 2);
  EXPECT_EQ(board.brickFeatures.Find(board.boardMatrix[0][4])->brickType, BrickTypeEnum::Blowing);
  EXPECT_EQ(BrickLengthOf(board.boardMatrix[1][0]), 1);
  EXPECT_EQ(flow.startingRows.bricks.size(), 2u);
}

TEST(LevelFlow, ResumedGameKeepsItsRowsAndFindsItsThreshold) {
  Levels levels = ThreeLevels();
  // Removes level 2, since index 0 is the tutorial. The threshold for level 3 then comes from the
  // nearest level still below it, which is 20 from level 1.
  levels.levelListItem.erase(levels.levelListItem.begin() + 2);  // the level below is gone since
  Random random(1);
  Board board;
  LevelFlow flow(levels, random);
  flow.LoadLevelData(board, flow.GetLevelItemToLoad(3, false), LevelFlow::StartingRows::LeaveOut);
  EXPECT_EQ(board.currentLevel, 3);
  EXPECT_EQ(flow.PreviousLevelUpScore(), 20);
  EXPECT_TRUE(flow.startingRows.bricks.empty());
}

TEST(LevelTable, HoldsGoalsAndABrickSet) {
  auto levels = RecordFromXml<Levels>(R"(<levels><LevelListItem LevelNo="1" TargetMoveCount="12">
      <BrickList>
        <Brick Probability="2" PrefabVariableName="brick" PrefabListIndex="2" BrickType="Blowing" BrickLength="3"/>
        <Brick Probability="1" BrickType="Empty" BrickLength="1"><ColorId>4</ColorId></Brick>
      </BrickList>
      <PreviousLevelUpScore>7</PreviousLevelUpScore>
      <TargetList><TargetItem ColorId="3" TargetScore="50"/></TargetList>
      <ColorList><ColorItem ColorId="1" Probability="1"/></ColorList>
    </LevelListItem></levels>)",
                                      "levels.xml");
  Random random(1);
  Board board;
  LevelFlow flow(levels, random);
  const LevelItem& level = levels.levelListItem[0];
  flow.LoadLevelData(board, level, LevelFlow::StartingRows::Lay);
  Brick blowing{.brickLength = 3, .colorId = 1, .brickType = BrickTypeEnum::Blowing};
  Brick gap{.colorId = 4, .brickType = BrickTypeEnum::Empty};
  // A Probability of 2 puts the brick into the set twice, just as with colours.
  EXPECT_EQ(flow.CurrentLevelBrickSet(), (std::vector{blowing, blowing, gap}));
  // The 7 written in the file is ignored. The first level has none below it, so its threshold is
  // 0.
  EXPECT_EQ(flow.PreviousLevelUpScore(), 0) << "the game knows better";
  // Goals aren't loaded by LoadLevelData and need this second call.
  flow.LoadLevelTargetData(level);
  EXPECT_EQ(flow.targetMoves, 12);
  EXPECT_EQ(flow.currentLevelTargetItemList.at(3).targetScore, 50);
}

TEST(LevelTable, FaultsAreNamed) {
  // Each entry spoils one thing in a fresh copy of the table. Equal counts as below: level 2 gets
  // 20, the same as level 1. The row that is too long has a brick of length 2 beginning in the
  // last column.
  const std::pair<const char*, void (*)(std::vector<LevelItem>&)> cases[] = {
      {"a gap in the numbers", [](auto& levels) { levels[2].levelNo = 4; }},
      {"a target below the last one", [](auto& levels) { levels[2].targetLevelUpScore = 20; }},
      {"a last level that ends", [](auto& levels) { levels[3].targetLevelUpScore = 1000; }},
      {"an unknown colour", [](auto& levels) { levels[1].colorList[0].colorId = 5; }},
      {"colours without weight", [](auto& levels) { levels[2].colorList[0].probability = 0; }},
      {"a tutorial that scores nothing", [](auto& levels) { levels[0].levelNo = 0; }},
      {"a tutorial at the end", [](auto& levels) { std::rotate(levels.begin(), levels.begin() + 1, levels.end()); }},
      {"a row that is too long", [](auto& levels) { levels[0].brickSetup[0].indexValues = "0,0,0,0,0,0,0,2"; }},
      {"starting rows up to the top", [](auto& levels) { levels[2].brickSetup.assign(10, {"0,0,0,0,0,0,0,1"}); }},
      {"weights that fill the memory", [](auto& levels) { levels[2].colorList[0].probability = 2'000'000'000; }},
      {"a brick that is too long",
       [](auto& levels) {
         levels[2].brickList.assign(1, {{.brickLength = 5}, 1});
       }},
      {"no levels", [](auto& levels) { levels.clear(); }},
  };
  // The unspoiled table must pass first, or the cases below would prove nothing.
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
  // The flag asks for the tutorial item and not the normal level with the same number.
  flow.LoadLevelData(board, flow.GetLevelItemToLoad(1, true), LevelFlow::StartingRows::Lay);
  int32_t brick = board.boardMatrix[1][5];
  EXPECT_EQ(board.FindBrick(brick), (Cell{1, 5}));

  ASSERT_TRUE(rules::ObjectDragged(board, brick, -3));
  std::vector<BrickFall> falls;
  ClearStep step;
  // The fall has to come before the clearing: the brick is dragged in row 1, and the row below is
  // full only once it has dropped. The clear brings 8 points, not enough for the next level.
  EXPECT_TRUE(rules::FallFreeBricks(board, falls));
  EXPECT_TRUE(rules::DestroyBricks(board, step, flow));
  EXPECT_EQ(board.currentScore, 8);
  EXPECT_EQ(board.currentLevel, 1);
}

TEST(LevelTable, ShippedTablesOfOtherGamesAreRead) {
  ChLevels challenges = GetChLevels();
  const ChLevelItem& second = challenges.LevelToLoad(2);
  EXPECT_EQ(second.chTargetItem.Of("Score"), 4000);
  EXPECT_EQ(second.brickSetup.size(), 2u);
  EXPECT_EQ(second.chCharacteristicList.at(0).targetType, "Blowing");
  EXPECT_EQ(challenges.LevelToLoad(99).levelNo, 2) << "the last one stands in";
  // The temporary returned here lives to the end of the full statement, so reading from it within
  // the macro is fine.
  EXPECT_EQ(GetActivityLevels().levelListItem.at(0).brickList.size(), 3u);
}

}  // namespace
}  // namespace tumbro
