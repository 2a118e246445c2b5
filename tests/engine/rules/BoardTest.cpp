/*
 * Exercises the board's own bookkeeping: the matrix of ids, the records kept beside it, the id
 * counter and the check of a saved board. Most cases change the board directly, without the
 * clearing or falling rules, so a failure here points at the data structure itself.
 */
#include "engine/rules/Board.h"

#include <gtest/gtest.h>

#include "BoardPicture.h"

namespace tumbro {
namespace {

TEST(Board, LengthIsPartOfTheId) {
  Board board;
  EXPECT_EQ(board.TakeBrickId(3), 3);
  // Both ids fit a counter times four plus the length: 0 * 4 + 3 = 3, then 1 * 4 + 4 = 8. That is
  // how the length can be read back without a record.
  int32_t second = board.TakeBrickId(4);
  EXPECT_EQ(second, 8);
  EXPECT_EQ(BrickLengthOf(3), 3);
  EXPECT_EQ(BrickLengthOf(second), 4);
}

TEST(Board, ComboCountFollowsTheMultiplier) {
  // From 4 upwards the count fits multiplier / 4 + 1, so 12 gives 4. The values 0, 1 and 2 do not
  // follow that pattern and are listed for that reason.
  const std::pair<int, int> cases[] = {{0, 0}, {1, 0}, {2, 1}, {4, 2}, {8, 3}, {12, 4}, {16, 5}, {20, 6}};
  Board board;
  for (auto [multiplier, combo] : cases) {
    board.currentBonusMultiplier = multiplier;
    EXPECT_EQ(board.GetComboCount(), combo) << multiplier;
  }
}

TEST(Board, GrowsOnTop) {
  Board board;
  board.Reset(GameModeEnum::Activity, true);
  ASSERT_EQ(board.boardMatrix.Rows(), 20);
  board.PlaceBrick(19, 4, {.brickId = board.TakeBrickId(4)});
  board.IncreaseBoardMatrixHeight();
  EXPECT_EQ(board.boardMatrix.Rows(), 30);
  // The brick covers columns 4 to 7 of the old top row. Its last cell must keep its place, with
  // the ten new rows starting at 20.
  EXPECT_EQ(board.boardMatrix[19][7], 4);
  EXPECT_TRUE(board.boardMatrix.RowEmpty(20));
}

TEST(Board, RemovedBrickLeavesNothingBehind) {
  BoardPicture picture({"aabb...."});
  int32_t a = picture.Id('a');
  picture.board.birdBrickListToBeRemove = {a};
  picture.board.RemoveBrick(a);
  EXPECT_EQ(picture.Lines(1), Lines{"..bb...."});
  EXPECT_EQ(picture.board.brickFeatures.Find(a), nullptr);
  EXPECT_TRUE(picture.board.birdBrickListToBeRemove.empty());
}

TEST(BrickFeatureList, FindsRecordsAddedInAnyOrder) {
  BrickFeatureList records;
  for (int32_t id : {9, 2, 14, 6}) records.Add({.brickId = id});
  // Adding a known id replaces its record. Four records stay four, and removing 9 leaves three, as
  // removing the unknown 77 changes nothing.
  records.Add({.brickId = 6, .brickColorId = 3});
  records.Remove(9);
  records.Remove(77);
  EXPECT_EQ(records.Count(), 3u);
  EXPECT_EQ(records.Find(9), nullptr);
  ASSERT_NE(records.Find(6), nullptr);
  EXPECT_EQ(records.Find(6)->brickColorId, 3);
}

TEST(Board, FindsFaultsOfSavedBoards) {
  BoardPicture sound({"aabbbbcd", "eee.ffff"});
  EXPECT_EQ(sound.board.FindFault(), "");

  const std::pair<const char*, void (*)(Board&)> cases[] = {
      {"a brick that lost a cell", [](Board& board) { board.boardMatrix[0][1] = 0; }},
      {"a brick in two places", [](Board& board) { board.boardMatrix[5][0] = board.boardMatrix[1][6]; }},
      {"a brick over the edge", [](Board& board) { board.boardMatrix[5][7] = 2; }},
      {"a negative id", [](Board& board) { board.boardMatrix[5][0] = -3; }},
      {"a counter that will give ids again", [](Board& board) { board.brickIdCounter = 2; }},
      {"an unknown colour", [](Board& board) { board.brickFeatures.Add({.brickId = 2, .brickColorId = 5}); }},
  };
  for (auto [name, spoil] : cases) {
    // Each fault is put into a fresh copy, so one cannot hide or cause the next.
    Board board = sound.board;
    spoil(board);
    EXPECT_NE(board.FindFault(), "") << name;
  }
}

TEST(Constants, RanksTakeMoreAndMoreExperience) {
  // The pairs stand around the steps: rank 45 still takes 30, rank 46 takes 40, and it stays 40
  // beyond 400.
  const std::pair<int, int> cases[] = {{0, 0},   {1, 4},   {3, 6},   {4, 8},   {5, 10},   {8, 12},  {9, 18},
                                       {10, 20}, {11, 30}, {45, 30}, {46, 40}, {400, 40}, {401, 40}};
  for (auto [rank, experience] : cases) EXPECT_EQ(Constants::XpRankMapping(rank), experience) << rank;
}

}  // namespace
}  // namespace tumbro
