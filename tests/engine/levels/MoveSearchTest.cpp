/*
 * Checks which slides the search finds on small boards, and which of them it offers as a hint.
 * Boards are drawn as text from the top row down, one letter for each brick, and the results are
 * turned back into letters. ListMovements gives each slide that is possible; FindSuggestedMovement
 * gives one that fills a row, directly or after a fall, or nothing. The hint must also respect the
 * activity features that hold bricks or rows.
 */
#include "engine/levels/MoveSearch.h"

#include <gtest/gtest.h>

#include "engine/rules/BoardPicture.h"
#include "platform/base/Random.h"

namespace tumbro::rules {
namespace {

TEST(MoveSearch, ListsEverySlideIntoTheGapsBesideABrick) {
  struct Case {
    std::vector<std::string> board;
    std::vector<std::pair<char, int>> movements;
  };
  // The order is part of what is checked: lower rows come first, and within a gap longer slides
  // come before shorter ones, the brick on the left before the one on the right. Negative steps go
  // left.
  const Case cases[] = {
      {{"........"}, {}},
      {{"aaaabbbb"}, {}},
      {{"aaa..bbb"}, {{'a', 2}, {'b', -2}, {'a', 1}, {'b', -1}}},
      {{"aaaaccb."}, {{'b', 1}}},
      {{".aaaabbb"}, {{'a', -1}}},
      {{"c.......", "aaabbbb."}, {{'b', 1}, {'c', 7}, {'c', 6}, {'c', 5}, {'c', 4}, {'c', 3}, {'c', 2}, {'c', 1}}},
  };
  for (const Case& one : cases) {
    BoardPicture picture(one.board);
    std::vector<BlockMovementInfo> found;
    ListMovements(picture.board.boardMatrix, found);
    std::vector<std::pair<char, int>> movements;
    for (const BlockMovementInfo& move : found) {
      movements.push_back({picture.Letter(move.id), move.stepsCount});
      // The movement names the leftmost cell where the brick lies now, not where it would end up.
      EXPECT_EQ(picture.board.FindBrick(move.id), (Cell{move.row, move.column}));
    }
    EXPECT_EQ(movements, one.movements) << one.board.front();
  }
}

TEST(MoveSearch, HintFillsARowInPlaceOrByAFall) {
  struct Case {
    std::vector<std::string> board;
    char brick;  // '.': no slide fills a row
    int columns;
  };
  // In the third case cc moves from columns 0 and 1 to 4 and 5 and drops into the gap below. In
  // the last, ccc is three wide and can't fall into a gap of two.
  const Case cases[] = {
      {{"........"}, '.', 0},
      {{"aaa..bbb"}, '.', 0},
      {{"....cc..", "aaa..bbb"}, 'c', -1},
      {{"......d.", "cc......", "aaaa..bb"}, 'c', 4},
      {{"....ccc.", "aaa..bbb"}, '.', 0},
  };
  Random random(1);
  for (const Case& one : cases) {
    BoardPicture picture(one.board);
    // A copy and not a reference, so that the comparison at the end notices a search that leaves
    // its trial moves on the board.
    const BoardMatrix before = picture.board.boardMatrix;
    std::optional<BlockMovementInfo> hint = FindSuggestedMovement(picture.board, random);
    EXPECT_EQ(hint ? picture.Letter(hint->id) : '.', one.brick) << one.board.front();
    if (hint) {
      EXPECT_EQ(hint->stepsCount, one.columns);
    }
    EXPECT_EQ(picture.board.boardMatrix, before);
  }
}

TEST(MoveSearch, HintsKnowWhatHoldsABrickAndItsRow) {
  struct Case {
    char brick;
    BrickThemeTypeEnum feature;
    bool hinted;
  };
  // Without features, b slides one to the right, falls into column 7 and completes the row. A Vine
  // on b itself prevents that, while Vine or Ice on a brick in the row below doesn't. Stone or
  // Bird in that row rules out the hint.
  const Case cases[] = {{'a', BrickThemeTypeEnum::Normal, true}, {'b', BrickThemeTypeEnum::Vine, false},
                        {'a', BrickThemeTypeEnum::Vine, true},   {'a', BrickThemeTypeEnum::Ice, true},
                        {'a', BrickThemeTypeEnum::Stone, false}, {'c', BrickThemeTypeEnum::Bird, false}};
  Random random(1);
  for (const Case& one : cases) {
    BoardPicture picture({"......b.", "aaaacdd."}, GameModeEnum::Activity);
    picture[one.brick].brickThemeType = one.feature;
    auto hint = FindSuggestedMovement(picture.board, random);
    EXPECT_EQ(hint.has_value(), one.hinted) << one.brick << int(one.feature);
  }
}

}  // namespace
}  // namespace tumbro::rules
