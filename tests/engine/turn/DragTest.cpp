/*
 * Drives a brick with simulated fingers and compares what the scene shows with what the board
 * holds. Press and move change only the node's position and add a ghost; the board's column
 * changes on release. The fixture's Finger turns cells into screen places for the driver and steps
 * one frame, so that each command has taken effect before the next check. The later tests break
 * into a drag half way, by a busy board, a lock or a second finger.
 */
#include "engine/PlayedScene.h"
#include "engine/turn/TBDragToMoveCustom.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Image.h"

namespace tumbro {
namespace {

class DragTest : public PlayedScene {
 protected:
  // Brick 5 can go two columns to the left and three to the right.
  void SetUp() override {
    Begin();
    Load(R"({"rows": [[1,0,0,5,0,0,0,9],[13,0,0,0,0,0,0,0]]})");
    Rest();
  }

  void Finger(const char* command, Vec2 cell) {
    Vec2 place = Camera::Main()->ToScreen(cell);
    driver.Do(std::string(command) + ' ' + std::to_string(place.x) + ' ' + std::to_string(place.y));
    driver.Do("frames 1");
  }
  float X(int32_t brick) { return engine.FindBrick(brick)->place.position.x; }
  int Column() { return game.board.FindBrick(5).column; }
  size_t Ghosts() {
    size_t count = 0;
    // A doomed ghost may still be among the children, so it isn't counted as shown.
    for (const auto& node : engine.bricks->Children()) count += node->name == "ghost_5" && !node->Doomed();
    return count;
  }
};

TEST_F(DragTest, ABrickFollowsTheFingerAndStopsAtItsNeighbours) {
  // Each case gives the finger's way in cells, the way the brick is shown to go and the column
  // after release. Close to a whole cell the brick snaps: 1.93 shows as 2 and -1.05 as -1, while
  // .6 stays .6. Beyond the free space it stops: 4.7 becomes 3, so column 6. On release the
  // nearest column counts: 3 - 1.4 = 1.6 gives 2.
  struct {
    float way, shown;
    int column;
  } cases[] = {{.4f, .4f, 3},   {.6f, .6f, 4}, {1.93f, 2, 5}, {-1.4f, -1.4f, 2},
               {-1.05f, -1, 2}, {4.7f, 3, 6},  {-9, -2, 1}};
  for (const auto& drag : cases) {
    SCOPED_TRACE(drag.way);
    Load(R"({"rows": [[1,0,0,5,0,0,0,9],[13,0,0,0,0,0,0,0]]})");
    driver.Do("seconds 0.5");
    Finger("press", {3, 0});
    Finger("move", {3 + drag.way, 0});
    EXPECT_NEAR(X(5), 3 + drag.shown, .001f);
    EXPECT_EQ(Ghosts(), 1u);
    driver.Do("release");
    driver.Do("frames 1");
    EXPECT_EQ(Column(), drag.column);
    EXPECT_EQ(X(5), float(drag.column));
    EXPECT_EQ(Ghosts(), 0u);
    Rest();
  }
}

TEST_F(DragTest, TheValleyMayDarkenBehindABrickAndBrightensAgain) {
  const auto& ground = The<World>().Scene().Add("imgBgFon").Add<Image>();
  game.dimMode = true;
  Finger("press", {3, 0});
  driver.Do("seconds 0.3");
  EXPECT_FLOAT_EQ(ground.colour.r, .9f);
  driver.Do("release");
  driver.Do("seconds 0.3");
  EXPECT_EQ(ground.colour, Colour{});
}

TEST_F(DragTest, NothingMovesWhatTheBoardDoesNotGive) {
  Finger("press", {3, 0});
  // Registered after the press, so the drag has already begun when the board becomes busy.
  The<AnimTimingManager>().AddBoosterAnimation(AnimTypeEnum::WaitType);
  driver.Do("frames 1");
  Finger("move", {4, 0});
  EXPECT_EQ(X(5), 3) << "the board is busy";
  The<AnimTimingManager>().RemoveBoosterAnimation(AnimTypeEnum::WaitType);
  driver.Do("release");
  Rest();
  EXPECT_EQ(Column(), 3);
}

TEST_F(DragTest, WhateverEndsADragPutsTheBrickBackAndLetsTheGameGoOn) {
  auto& lock = The<BoardLock>();
  Object screen;
  std::function<void()> ends[] = {
      [&] { lock.Hold(screen, BoardLock::Play); },
      [&] { lock.Hold(screen); },
      [&] { engine.FindBrick(5)->Get<TBDragToMoveCustom>()->SetEnabled(false); },
  };
  for (const auto& end : ends) {
    Finger("press", {3, 0});
    Finger("move", {5, 0});
    EXPECT_EQ(X(5), 5);
    end();
    driver.Do("frames 1");
    EXPECT_EQ(X(5), 3);
    EXPECT_EQ(Ghosts(), 0u);
    driver.Do("release");
    // Undoes whichever end was used, lock or disabled component, so that the next round starts
    // with a brick that can be dragged.
    lock.Release(screen);
    engine.FindBrick(5)->Get<TBDragToMoveCustom>()->SetEnabled(true);
    Rest();
    EXPECT_EQ(Column(), 3);
  }
}

TEST_F(DragTest, OneFingerMovesOneBrickWhateverASecondOneDoes) {
  Finger("press", {3, 0});
  Vec2 other = Camera::Main()->ToScreen({0, 1});
  auto second = [&](const char* command, float way) {
    // The offset is in screen units, not in cells as in Finger. The 1 at the end of the command
    // names the second finger.
    Vec2 place = other + Vec2{way, 0};
    driver.Do(std::string(command) + ' ' + std::to_string(place.x) + ' ' + std::to_string(place.y) + " 1");
  };
  second("press", 0);
  Finger("move", {5, 0});
  second("move", 300);
  EXPECT_EQ(X(5), 5);
  EXPECT_EQ(X(13), 0);
  // With the first finger gone, the second is still down and moves on, but it must not take over a
  // drag: brick 13 stays in column 0.
  driver.Do("release 0");
  second("move", 350);
  driver.Do("release 1");
  Rest();
  EXPECT_EQ(Column(), 5);
  EXPECT_EQ(game.board.FindBrick(13).column, 0);
}

}  // namespace
}  // namespace tumbro
