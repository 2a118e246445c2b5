/*
 * Checks what a move may do to the board and the questions asked around it: whether a new row is
 * due, whether the game is over, how close the pile is to the top and whether a revival is left.
 * Several of these answers depend on state kept on the board from earlier calls, so the order of
 * calls within a test matters.
 */
#include "engine/rules/Moves.h"

#include <gtest/gtest.h>

#include "BoardPicture.h"

namespace tumbro::rules {
namespace {

TEST(Moves, BrickSlidesOnlyThroughEmptyCells) {
  struct Case {
    const char* before;
    int columns;
    const char* after;  // null: refused
  };
  // The brick's own cells do not block it, so it can move by one. Moving by 3 is refused with only
  // two free cells before b, and so are leaving the board and moving by 0.
  const Case cases[] = {
      {"..aaa...", -2, "aaa....."}, {"a.......", 7, ".......a"}, {"..aaa..b", 2, "....aaab"},
      {"..aaa...", 1, "...aaa.."},  {"..aaa..b", 3, nullptr},    {"b.aaa...", -2, nullptr},
      {"..aaa...", -3, nullptr},    {"..aaa...", 0, nullptr},
  };
  for (const Case& one : cases) {
    BoardPicture picture({one.before});
    picture.board.currentBonusMultiplier = 4;
    bool moved = ObjectDragged(picture.board, picture.Id('a'), one.columns);
    EXPECT_EQ(moved, one.after != nullptr) << one.before << one.columns;
    EXPECT_EQ(picture.Lines(1), Lines{one.after ? one.after : one.before});
    EXPECT_EQ(picture.board.allowCreateRow, moved);
    // A move ends the running series of bonuses; a refused one must leave it alone.
    EXPECT_EQ(picture.board.currentBonusMultiplier, moved ? 0 : 4);
  }
}

TEST(Moves, MovableBricksHaveRoomBesideThem) {
  BoardPicture picture({"aa.bcc..", "ddddeeee"});
  std::vector<int32_t> movable;
  GetMovableBlocks(picture.board.boardMatrix, movable);
  EXPECT_EQ(movable, (std::vector{picture.Id('a'), picture.Id('b'), picture.Id('c')}));
}

TEST(Moves, RowsAreKeptByLevel) {
  // The rows fit level + 1, held between 2 and 6. Refilling after a revival asks for 7 whatever
  // the level, here 40.
  const std::pair<int, int> cases[] = {{0, 2}, {1, 2}, {2, 3}, {5, 6}, {6, 6}, {40, 6}};
  Board board;
  for (auto [level, rows] : cases) {
    board.currentLevel = level;
    EXPECT_EQ(RowsToKeep(board), rows) << level;
  }
  board.revival = Revival::Refilling;
  EXPECT_EQ(RowsToKeep(board), 7);
}

TEST(Moves, EmptyRowAsksForANewOne) {
  BoardPicture picture({"a......."});
  Board& board = picture.board;
  // Row 0 holds a brick, and -1 and 10 lie outside the ten rows, so none of them asks for a row.
  for (int row : {0, -1, 10}) {
    CheckNthRow(board, row);
    EXPECT_FALSE(board.allowCreateRow) << row;
  }
  CheckNthRow(board, 1);
  EXPECT_TRUE(board.allowCreateRow);
  // An occupied row does not take back a request already made.
  CheckNthRow(board, 0);
  EXPECT_TRUE(board.allowCreateRow);
}

TEST(Moves, TopRowEndsTheGameOrGrowsTheBoard) {
  Board board;
  EXPECT_EQ(CheckLevelOver(board), std::nullopt);
  board.PlaceBrick(9, 7, {.brickId = board.TakeBrickId(1)});
  EXPECT_EQ(CheckLevelOver(board), LevelOver::ByOverflow);
  board.levelOver = LevelOver::ByTime;
  // A result already set stands even when the board is empty again.
  board.boardMatrix.Clear();
  EXPECT_EQ(CheckLevelOver(board), LevelOver::ByTime);

  board.Reset(GameModeEnum::Activity, true);
  board.PlaceBrick(19, 0, {.brickId = board.TakeBrickId(1)});
  EXPECT_EQ(CheckLevelOver(board), std::nullopt);
  EXPECT_EQ(board.boardMatrix.Rows(), 30);
}

TEST(Moves, DangerZoneAnswersToTheHighestBrick) {
  Board board;
  // Puts a brick of id 3 at the given height and one of id 8 in row 7, or in row 0 if the first is
  // no higher than that. Only the matrix is cleared, so the board still knows its last warning.
  auto raiseTo = [&](int row) {
    board.boardMatrix.Clear();
    board.PlaceBrick(row, 0, {.brickId = 3});
    board.PlaceBrick(7 < row ? 7 : 0, 4, {.brickId = 8});
    return ManageDangerZone(board);
  };
  EXPECT_EQ(raiseTo(4)->shortWarnings, 1);
  // The same height again is no change, so nothing is reported.
  EXPECT_EQ(raiseTo(4), std::nullopt);
  EXPECT_EQ(raiseTo(6)->shortWarnings, 2);
  // Rows 7 and 8 are both in the zone, listed from below.
  EXPECT_EQ(raiseTo(8)->dangerZoneList, (std::vector{8, 3}));
  std::optional<DangerChange> calm = raiseTo(5);
  ASSERT_TRUE(calm);
  EXPECT_TRUE(calm->dangerZoneList.empty());
  EXPECT_EQ(calm->shortWarnings, 0);
}

TEST(Moves, HighScoresEarnMoreRevivals) {
  struct Case {
    int score, used;
    bool allowed;
  };
  // Two revivals are allowed up to 10000 points, a third from 10001 and a fourth at 20001. After
  // four, even 25000 does not help.
  for (Case one : {Case{10000, 1, true}, {10000, 2, false}, {10001, 2, true}, {20001, 3, true}, {25000, 4, false}}) {
    Board board;
    board.currentScore = one.score;
    board.revivalsUsedInThisGame = one.used;
    EXPECT_EQ(CanReviveInThisGame(board), one.allowed) << one.score << " " << one.used;
  }
}

}  // namespace
}  // namespace tumbro::rules
