/*
 * Plays single clearing passes on drawn boards and checks which bricks leave, in what order, and
 * what they pay. DestroyBricks changes the board and writes events into a step; the tests turn
 * those events back into letters and compare them with the picture. Clearing does not let bricks
 * drop, so a test that needs fallen bricks calls FallFreeBricks first. The bonus multiplier lives
 * on the board and carries over from pass to pass until a move resets it.
 */
#include "engine/rules/Clearing.h"

#include <gtest/gtest.h>

#include "BoardPicture.h"
#include "engine/rules/Falling.h"
#include "platform/base/Random.h"

namespace tumbro::rules {
namespace {

using Kind = BoardEvent::Kind;

// Holds one step for all calls of a test. DestroyBricks starts with an empty event list, so
// Letters and Values tell of the latest pass, even when it ran on another picture.
class ClearingTest : public testing::Test {
 protected:
  bool Destroy(BoardPicture& picture) {
    bool cleared = DestroyBricks(picture.board, step, levels);
    removed = Letters(picture, Kind::BrickRemoved);
    return cleared;
  }
  // Keeps the order of the events, so comparing the string checks the order of removal as well as
  // the set of bricks.
  std::string Letters(const BoardPicture& picture, Kind kind) const {
    std::string letters;
    for (const BoardEvent& event : step.events) {
      if (event.kind == kind) letters += picture.Letter(event.brickId);
    }
    return letters;
  }
  std::vector<int> Values(Kind kind) const {
    std::vector<int> values;
    for (const BoardEvent& event : step.events) {
      if (event.kind == kind) values.push_back(event.value);
    }
    return values;
  }

  ClearStep step;
  LevelRules levels;
  std::string removed;
};

TEST_F(ClearingTest, RowsOfOneStepMultiply) {
  BoardPicture picture({"iiiijjjj", "gggghhhh", "eeeeffff", "x.......", "ccccdddd", "aaaabbbb"});
  picture.board.currentLevel = 3;
  EXPECT_TRUE(Destroy(picture));
  EXPECT_EQ(removed, "abcdefghij");
  EXPECT_EQ(Values(Kind::RowCleared), (std::vector{1, 2, 4, 8, 12}));
  // Each row pays cells * level * multiplier: 24 * (1 + 2 + 4 + 8 + 12) = 648. The multiplier
  // doubles up to 8 and then grows by 4.
  EXPECT_EQ(picture.board.currentScore, 8 * 3 * (1 + 2 + 4 + 8 + 12));
  // The x is still in row 2 above two empty rows, since nothing falls during clearing.
  EXPECT_EQ(picture.Lines(3), (Lines{"x.......", "........", "........"}));

  ForgetRemovedBricks(picture.board, step);
  EXPECT_EQ(picture.board.brickFeatures.Count(), 1u);
  EXPECT_FALSE(Destroy(picture));
}

TEST_F(ClearingTest, LevelRisesBetweenRows) {
  // Stands in for the real level rules to show when they are asked. The first row brings 8 points
  // and level 2, so the second pays 8 * 2 * 2 = 32. Asked only after the pass, it would pay 16.
  struct SecondLevelAtEight : LevelRules {
    void CheckLevelUp(Board& board) override { board.currentLevel = board.currentScore >= 8 ? 2 : 1; }
  } rising;
  BoardPicture picture({"ccccdddd", "aaaabbbb"});
  DestroyBricks(picture.board, step, rising);
  EXPECT_EQ(picture.board.currentScore, 8 + 8 * 2 * 2);
}

TEST_F(ClearingTest, FrozenBrickStaysUntilItsRecordThaws) {
  BoardPicture picture({"aaaabbbb"});
  Board& board = picture.board;
  picture['b'].brickThemeType = BrickThemeTypeEnum::Frozen;
  Destroy(picture);
  EXPECT_EQ(removed, "a");
  EXPECT_EQ(Letters(picture, Kind::FeatureRemoved), "b");
  // The row pays for all eight cells although the frozen half stays.
  EXPECT_EQ(board.currentScore, 8);
  EXPECT_EQ(picture.Lines(1), Lines{"....bbbb"});

  // The gap is filled without a move, so the multiplier is still running when the row clears
  // again. Thaw and removal then both fall into this pass.
  board.PlaceBrick(0, 0, {.brickId = board.TakeBrickId(4)});
  Destroy(picture);
  EXPECT_EQ(step.rowsCleared, 1);
  EXPECT_EQ(picture.Lines(1), Lines{"........"}) << "a second row in one move thaws the record first";
}

TEST_F(ClearingTest, BlastReachesNeighboursAndChains) {
  BoardPicture picture({
      "....h...",
      "..gBBe..",
      "..cccd.f",
      "aaAAbbbb",
      "i.jkl...",
  });
  // A touches l only at a corner and a gap separates c and d from f, so l and f stay.
  picture['A'].brickType = BrickTypeEnum::Blowing;
  picture['B'].brickType = BrickTypeEnum::Blowing;
  picture['c'].brickType = BrickTypeEnum::Blowing;
  Destroy(picture);
  // A reaches j, k, a, b and c; c reaches d, g and B; B reaches e and h.
  EXPECT_EQ(removed, "AjkabcdgBeh");
  EXPECT_EQ(picture.Lines(5), (Lines{"........", "........", ".......f", "........", "i...l..."}));
  // The list begins with A at index 0. Index 5 is c, which A hits itself, and index 6 is d, which
  // is hit by c and so lies one tier further out.
  EXPECT_EQ(step.blownNeighborsToBeRemoved[5].blowTier, 1);
  EXPECT_EQ(step.blownNeighborsToBeRemoved[6].blowTier, 2);

  // The row pays 8; of the blast, a and b pay again, j, k, d, g, e and h once, Blowing bricks not.
  EXPECT_EQ(picture.board.currentScore, 8 + (2 + 4) + 6);
  EXPECT_EQ(Letters(picture, Kind::Thunder), "jkabcdgBeh");
  const BoardEvent* last = nullptr;
  for (const BoardEvent& event : step.events) {
    if (event.kind == Kind::Thunder) last = &event;
  }
  // The delay spreads .3 over the blast by place in the list: h is number 10 of 11, which gives
  // about .273.
  EXPECT_NEAR(last->delay, .3f * 10 / 11, 1e-4);
}

TEST_F(ClearingTest, RowStillCountsAsFullWithBricksABlastWillTake) {
  BoardPicture picture({"ccccdddd", "aaaaBBBB"});
  picture['B'].brickType = BrickTypeEnum::Blowing;
  Destroy(picture);
  // The blast of B takes d out of row 1, yet that row must count as full. Looking for full rows
  // only after the blast would lose it and its 16 points.
  EXPECT_EQ(step.rowsCleared, 2);
  // Row 0 pays 8, its blasted a and d pay 4 each; row 1 pays double, and so does the blast again.
  EXPECT_EQ(picture.board.currentScore, 8 + 8 + 2 * 8 + 2 * 8);
  EXPECT_EQ(removed, "Badc");
}

TEST_F(ClearingTest, BonusAndPresentPayOnce) {
  // C touches b, so b is met by both the row and the blast and could pay its gem twice. The
  // present a is met by the row alone.
  BoardPicture picture({"abbCdddd"});
  picture['a'].brickType = BrickTypeEnum::Present;
  picture['b'].brickType = BrickTypeEnum::Bonus;
  picture['C'].brickType = BrickTypeEnum::Blowing;
  Destroy(picture);
  EXPECT_EQ(Letters(picture, Kind::GemEarned), "b");
  EXPECT_EQ(Letters(picture, Kind::PresentEarned), "a");
}

TEST_F(ClearingTest, ActivityFeaturesHoldTheirRows) {
  BoardPicture picture({"ssssuuuu", "aaaavvvv"}, GameModeEnum::Activity);
  picture['s'].brickThemeType = BrickThemeTypeEnum::Stone;
  picture['v'].brickThemeType = BrickThemeTypeEnum::Vine;
  Destroy(picture);
  EXPECT_EQ(step.rowsCleared, 1);
  // The vine gives up its feature and stays while a leaves. The stone holds its whole row, so u
  // stays too and that row is not counted.
  EXPECT_EQ(Letters(picture, Kind::FeatureRemoved), "vs");
  EXPECT_EQ(picture.Lines(2), (Lines{"ssssuuuu", "....vvvv"}));
  EXPECT_EQ(picture.board.currentScore, 0);
  EXPECT_FALSE(picture['s'].HasFeature());
}

TEST_F(ClearingTest, BirdLeavesOnceItHasLanded) {
  BoardPicture picture({"b......c", ".aaa....", ".dddeeee"}, GameModeEnum::Activity);
  for (char bird : {'b', 'c'}) picture[bird].brickThemeType = BrickThemeTypeEnum::Bird;
  std::vector<BrickFall> falls;
  // Bird b drops down the empty column 0 to row 0, while c lands on e in row 1. Row 0 is then
  // full, yet no row is counted, so birds must leave before full rows are looked for.
  FallFreeBricks(picture.board, falls);
  EXPECT_TRUE(Destroy(picture));
  EXPECT_EQ(step.rowsCleared, 0);
  EXPECT_EQ(removed, "b") << "the other one only fell onto a brick";
  EXPECT_EQ(picture.Lines(1), Lines{".dddeeee"});
}

// Removes one brick by id together with what it touches, without any full row. A frozen neighbour
// pays nothing and only loses its frost.
TEST_F(ClearingTest, ChargerTakesNeighboursButOnlyTheFeatureOfSome) {
  BoardPicture picture({"..ccc...", "aBBBddd.", "...ee..."}, GameModeEnum::Normal);
  picture['B'].brickType = BrickTypeEnum::Blowing;
  picture['c'].brickType = BrickTypeEnum::Blowing;
  picture['d'].brickThemeType = BrickThemeTypeEnum::Frozen;
  EXPECT_TRUE(RemoveOneBlowingBrick(picture.board, picture.Id('B'), step, levels));
  EXPECT_EQ(Letters(picture, Kind::BrickRemoved), "Beac");
  EXPECT_EQ(Letters(picture, Kind::FeatureRemoved), "d");
  EXPECT_EQ(picture.Lines(3), (Lines{"........", "....ddd.", "........"}));
  // Pays e, a and c by their cells. Unlike in a row's blast, c is paid although it is Blowing, and
  // B itself is not.
  EXPECT_EQ(picture.board.currentScore, 2 + 1 + 3);
  EXPECT_FALSE(RemoveOneBlowingBrick(picture.board, 999, step, levels));
}

TEST_F(ClearingTest, ThawedBrickLeavesWithTheNextRow) {
  BoardPicture picture({"aaaabbbb"});
  picture['b'].brickThemeType = BrickThemeTypeEnum::Frozen;
  Destroy(picture);
  // Dragging a brick would reset this. Here it is done by hand, so the row counts as the first of
  // a new move.
  picture.board.currentBonusMultiplier = 0;  // another move
  picture.board.PlaceBrick(0, 0, {.brickId = picture.board.TakeBrickId(4)});
  Destroy(picture);
  EXPECT_EQ(picture.Lines(1), Lines{"........"});
}

TEST_F(ClearingTest, WhatAFrozenBrickHoldsIsPaidWhenItLeaves) {
  BoardPicture picture({"aaabbbCd"});
  picture['b'].brickType = BrickTypeEnum::Bonus;
  picture['b'].brickThemeType = BrickThemeTypeEnum::Frozen;
  // The copy is taken while b is still frozen, so both ways of freeing it start from the same
  // board.
  BoardPicture blasted = picture;
  Destroy(picture);
  EXPECT_EQ(Letters(picture, Kind::GemEarned), "");
  RemoveOneBlowingBrick(picture.board, picture.Id('b'), step, levels);
  EXPECT_EQ(Letters(picture, Kind::GemEarned), "b");

  blasted['C'].brickType = BrickTypeEnum::Blowing;
  Destroy(blasted);
  // The row thaws b and the blast removes it within one pass, so its gem is paid there. The blast
  // takes C, b and d before the row takes a.
  EXPECT_EQ(removed, "Cbda");
  EXPECT_EQ(Letters(blasted, Kind::GemEarned), "b");
}

TEST_F(ClearingTest, BrickWithoutARecordIsSkipped) {
  BoardPicture picture({"cccc....", "aaaaBBBB", "dddd...."});
  picture['B'].brickType = BrickTypeEnum::Blowing;
  // The cells of a keep an id that no longer has a record. Neither the blast beside it nor the
  // colour search may rely on finding one.
  picture.board.brickFeatures.Remove(picture.Id('a'));
  Destroy(picture);
  EXPECT_EQ(removed, "B");
  EXPECT_EQ(FindDominantColorOnBoard(picture.board), 0);
}

TEST(DominantColor, LargestAreaOfNormalBricksWins) {
  BoardPicture picture({"aaa.bb.c", "dddd...."});
  picture['a'].brickColorId = 4;
  picture['b'].brickColorId = 2;
  picture['c'].brickColorId = 2;
  picture['d'].brickColorId = 1;
  picture['d'].brickType = BrickTypeEnum::Blowing;
  // Colour 4 has three cells and colour 2 has 2 + 1 = 3. The four cells of d would win for colour
  // 1, but a Blowing brick is not counted.
  EXPECT_EQ(FindDominantColorOnBoard(picture.board), 2) << "a tie goes to the lower id";
}

TEST(BirdLanding, OnTopOfAColumn) {
  Random random(1);
  BoardPicture picture({"..b.....", "..aa...."});
  for (int i = 0; i < 20; i++) {
    Cell cell = FindBirdBrickLandingPoint(picture.board.boardMatrix, random);
    // Column 2 is topped by b in row 1, so the bird lands in row 2; column 3 is topped in row 0,
    // so it lands in row 1. Empty columns are not chosen, and an empty board gives no cell.
    EXPECT_TRUE(cell == (Cell{2, 2}) || cell == (Cell{1, 3}));
  }
  EXPECT_FALSE(FindBirdBrickLandingPoint(BoardMatrix(), random).Exists());
}

}  // namespace
}  // namespace tumbro::rules
