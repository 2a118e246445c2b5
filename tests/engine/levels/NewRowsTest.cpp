/*
 * Checks how rows get onto the board: previewed and pushed in from below, written by a level's
 * setup, or restored from a save. CreateNextVirtualRow draws the bricks of the next row without
 * placing them, and CreateRowWithNextRow then lifts the board and places exactly those. RowPush
 * carries the outcome: bricks placed, bricks displaced and birds that flew up. Throughout, the
 * cells and the brick records have to agree, which FindFault and the record checks watch over.
 */
#include "engine/levels/NewRows.h"

#include <gtest/gtest.h>

#include <string>

#include "engine/rules/BoardPicture.h"
#include "platform/base/Random.h"

namespace tumbro::rules {
namespace {

// Each colour is listed once, so all are equally likely.
const ColorProbabilityTable allColours = {0, 1, 2, 3, 4};

// A digit for each cell that holds a brick of that length.
std::string Lengths(const Board& board, int row) {
  std::string text;
  for (int column = 0; column < BoardMatrix::columns; column++) {
    int32_t id = board.boardMatrix[row][column];
    text += id == 0 ? '.' : char('0' + BrickLengthOf(id));
  }
  return text;
}

TEST(NewRows, PushedRowIsThePreviewedOne) {
  BoardPicture picture({"aa.bbb.c"});
  Board& board = picture.board;
  board.currentLevel = 14;  // a fifth of the short bricks is Blowing
  Random random(1);
  PresentRules presents;
  RowPush push;
  std::vector<Brick> next;
  int blowing = 0;
  for (int i = 0; i < 200; i++) {
    // The digits are lengths, with 0 for a gap: 2 + 1 + 3 + 1 + 1 = 8 columns, hence 22.333.1
    // below.
    CreateNextVirtualRow(board, RowFromDigits("20301"), allColours, random, next);
    CreateRowWithNextRow(board, next, presents, random, push);
    EXPECT_EQ(Lengths(board, 0), "22.333.1");
    ASSERT_EQ(push.bricks.size(), 3u);
    EXPECT_EQ(push.bricks[1].xPosition, 3);
    for (const Brick& brick : push.bricks) {
      const BrickFeature* record = board.brickFeatures.Find(brick.brickName);
      ASSERT_TRUE(record);
      EXPECT_EQ(record->brickType, brick.brickType);
      EXPECT_EQ(record->brickColorId, brick.colorId);
      blowing += brick.brickType == BrickTypeEnum::Blowing;
    }
  }
  // Ten rows of three bricks each fill the board after 200 pushes.
  EXPECT_EQ(board.brickFeatures.Count(), 30u);  // what left at the top took its records along
  EXPECT_EQ(board.FindFault(), "");
  EXPECT_NEAR(blowing, 40, 20);
}

TEST(NewRows, RowsAboveRiseAndTheTopRowFallsOff) {
  // All ten rows are in use, so the move pushes t, o and p out at the top. Their ids are reported
  // from left to right, and their records go with them.
  BoardPicture picture({"top.....", "........", "........", "........", "........", "........", "........", "........",
                        "........", "aa.bbb.c"});
  std::vector<int32_t> displaced;
  MoveRowsUp(picture.board, displaced);
  // Lines puts the upper row first: the old bottom row now lies in row 1, and row 0 is free for
  // new bricks.
  EXPECT_EQ(picture.Lines(2), (Lines{"aa.bbb.c", "........"}));
  EXPECT_EQ(displaced, (std::vector{picture.Id('t'), picture.Id('o'), picture.Id('p')}));
  EXPECT_EQ(picture.board.brickFeatures.Find(picture.Id('t')), nullptr);
}

TEST(NewRows, OnlyShortBricksBringPresents) {
  // Takes chance out of the question of presents, so that length and bonus alone decide a brick's
  // type.
  struct Always : PresentRules {
    bool IsEligibleToCreatePresentBlock() override { return true; }
  } always;
  Board board;
  Random random(3);
  RowPush push;
  std::vector<Brick> next;
  int bonuses = 0;
  for (int i = 0; i < 2000; i++) {
    CreateNextVirtualRow(board, RowFromDigits("1230"), allColours, random, next);
    CreateRowWithNextRow(board, next, always, random, push);
    for (const Brick& brick : push.bricks) {
      // A bonus can fall to a brick of any length and takes precedence over a present, so it is
      // counted apart.
      if (brick.brickType == BrickTypeEnum::Bonus) {
        bonuses++;
      } else {
        EXPECT_EQ(brick.brickType, brick.brickLength <= 2 ? BrickTypeEnum::Present : BrickTypeEnum::Normal);
      }
    }
  }
  // 2000 rows of three bricks make 6000, and 6000 / 299 is about 20.
  EXPECT_NEAR(bonuses, 20, 15);  // one in 299
}

TEST(NewRows, ActivityCodesSayWhatABrickIs) {
  Board board;
  board.Reset(GameModeEnum::Activity);
  Random random(1);
  std::vector<Brick> next;
  RowDescription row;
  // The last digits 4, 0, 2 and 1 take 4 + 1 + 2 + 1 = 8 columns, so 20 is a gap although it isn't
  // zero.
  const int32_t codes[] = {3214, 20, 1202, 6201};
  ASSERT_TRUE(ReadRow(codes, RowKind::Activity, row));
  // The first code brings its own colour, 0. The two other bricks take theirs from this table,
  // which holds only 4, so the result doesn't depend on chance.
  CreateNextVirtualRow(board, row, {4}, random, next);
  using enum BrickTypeEnum;
  using Theme = BrickThemeTypeEnum;
  ASSERT_EQ(next.size(), 4u);
  EXPECT_EQ(next[0], (Brick{4, 0, Normal, Theme::Stone, 2, 4, 0, 0}));
  EXPECT_TRUE(next[1].IsGap());
  EXPECT_EQ(next[2], (Brick{2, 4, Blowing, Theme::Normal, 2, 6, 5, 0}));
  EXPECT_EQ(next[3], (Brick{1, 4, Normal, Theme::Bird, 2, 9, 7, 0}));
}

TEST(NewRows, BirdsFlyOntoTheBricksAbove) {
  BoardPicture picture({"aaaa...."}, GameModeEnum::Activity);
  Board& board = picture.board;
  Random random(1);
  PresentRules presents;
  RowPush push;
  std::vector<Brick> next;
  RowDescription row;
  // Six gaps between lengths 1 and 2 make nine columns and are refused. With five gaps the row is
  // eight wide and is read.
  ASSERT_TRUE(ReadRow(std::vector<int32_t>{6211, 0, 0, 0, 0, 0, 0, 212}, RowKind::Activity, row) == false);
  ASSERT_TRUE(ReadRow(std::vector<int32_t>{6211, 0, 0, 0, 0, 0, 212}, RowKind::Activity, row));
  CreateNextVirtualRow(board, row, allColours, random, next);
  CreateRowWithNextRow(board, next, presents, random, push);
  ASSERT_EQ(push.birdFlights.size(), 1u);
  const BirdFlight& flight = push.birdFlights[0];
  // The push lifts aaaa to row 1, so a bird that lands on it comes to row 2, over columns 0 to 3.
  // The cell it left in row 0 is empty.
  EXPECT_EQ(flight.landing.row, 2);
  EXPECT_LT(flight.landing.column, 4);
  EXPECT_EQ(board.FindBrick(flight.brickId), flight.landing);
  EXPECT_EQ(Lengths(board, 0), "......22");
}

TEST(NewRows, SetupLinesReplaceWhatWasThere) {
  BoardPicture picture({"bbbbcccc", "aaa.dddd"});
  Board& board = picture.board;
  Random random(1);
  RowPush push;
  // The cells after a brick's first are skipped by its length, whatever they hold, so x, ? and an
  // empty field all do.
  CreateRow(board, "2Blowing,x,0,3,?,,0,0", 0, {2}, random, push);
  EXPECT_EQ(Lengths(board, 0), "22.333..");
  // This writes over row 0 in place and lifts nothing: a and d go, while the row above stays.
  EXPECT_EQ(push.displacedBricks, (std::vector{picture.Id('a'), picture.Id('d')}));
  ASSERT_EQ(push.bricks.size(), 2u);
  EXPECT_EQ(board.brickFeatures.Find(push.bricks[0].brickName)->brickType, BrickTypeEnum::Blowing);
  EXPECT_EQ(board.FindFault(), "");

  // In turn: an empty line, too few cells, a brick that runs over the edge, one that is too long,
  // and a type that doesn't exist. A bad line must leave the row as it was.
  for (const char* bad : {"", "0,0,0", "0,0,0,0,0,0,3,x", "5,x,x,x,x,0,0,0", "1Green,0,0,0,0,0,0,0"}) {
    // Without this, the bricks of the good line above could still be in the list.
    push.Clear();
    CreateRow(board, bad, 0, {2}, random, push);
    EXPECT_TRUE(push.bricks.empty()) << bad;
    EXPECT_EQ(Lengths(board, 0), "22.333..") << bad;
  }
}

TEST(NewRows, SavedBrickWithoutRecordComesBackPlain) {
  BoardPicture picture({"aa......", "bbb.cccc"});
  picture['c'].brickType = BrickTypeEnum::Bonus;
  // Leaves brick b in its cells but without a record, as a damaged save might.
  picture.board.brickFeatures.Remove(picture.Id('b'));
  std::vector<Brick> bricks = CreateRowsForSavedGame(picture.board);
  // The bricks are listed from the bottom row up and from left to right: b, c, then a in row 1.
  ASSERT_EQ(bricks.size(), 3u);
  EXPECT_EQ(bricks[0].brickType, BrickTypeEnum::Normal);
  EXPECT_EQ(bricks[1].brickType, BrickTypeEnum::Bonus);
  EXPECT_EQ(bricks[1].xPosition, 4);
  EXPECT_EQ(bricks[2].yPosition, 1);
  // The missing record is also put back on the board, not just made up for the returned list.
  EXPECT_TRUE(picture.board.brickFeatures.Find(picture.Id('b')));
}

}  // namespace
}  // namespace tumbro::rules
