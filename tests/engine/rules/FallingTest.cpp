/*
 * Lets loose bricks drop and checks where they land and the list of falls that comes with it. Each
 * call fills that list anew, and a call that moves nothing returns false.
 */
#include "engine/rules/Falling.h"

#include <gtest/gtest.h>

#include "BoardPicture.h"

namespace tumbro::rules {
namespace {

TEST(Falling, BricksFallUntilSomethingHoldsThem) {
  BoardPicture picture({
      "....gg..",
      "ffff..e.",
      "bb.ccc..",
      "a.......",
  });
  std::vector<BrickFall> falls;
  EXPECT_TRUE(FallFreeBricks(picture.board, falls));
  // One held cell is enough: b rests on a with half of it over a gap, and f rests on b. g falls
  // two rows, because c has moved first.
  EXPECT_EQ(picture.Lines(4), (Lines{"........", "ffff....", "bb..gg..", "a..ccce."}));
  EXPECT_FALSE(FallFreeBricks(picture.board, falls));
  EXPECT_TRUE(falls.empty());
}

TEST(Falling, HigherRowsStartLaterAndEveryOtherIsHeard) {
  BoardPicture picture({"..ee.dd.", "..cc....", "..aa.bb.", "........"});
  std::vector<BrickFall> falls;
  FallFreeBricks(picture.board, falls);
  struct Expected {
    char letter;
    int distance;
    float delay;
    bool sound;
  };
  const Expected expected[] = {
      {'a', 1, 0, true}, {'b', 1, 0, false}, {'c', 1, .03f, false}, {'e', 1, .06f, true}, {'d', 2, .06f, false}};
  ASSERT_EQ(falls.size(), std::size(expected));
  for (size_t i = 0; i < falls.size(); i++) {
    EXPECT_EQ(picture.Letter(falls[i].brickId), expected[i].letter);
    EXPECT_EQ(falls[i].distance, expected[i].distance);
    EXPECT_FLOAT_EQ(falls[i].delay, expected[i].delay);
    EXPECT_EQ(falls[i].dropSound, expected[i].sound);
  }
}

}  // namespace
}  // namespace tumbro::rules
