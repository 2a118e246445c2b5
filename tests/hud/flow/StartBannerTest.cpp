/*
 * Checks how long the start banner holds the board. With or without lines, its last text appears
 * between 1.5 and 1.7 seconds after Show, and the board is free by 3.2 seconds.
 */
#include "hud/flow/StartBanner.h"

#include "hud/GameScreen.h"
#include "platform/input/Pointers.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

TEST_F(GameScreen, TheGameBeginsWithItsGoWhetherOrNotThereAreLines) {
  Pass(5);  // the game's own
  for (const char* line : {"Best score:", ""}) {
    StartBanner::Show(line, "");
    Pass(1.5);
    EXPECT_FALSE(The<World>().Find("txtGameStartThird")) << line;
    Pass(.2);
    EXPECT_TRUE(The<World>().Find("txtGameStartThird")) << line;
    EXPECT_GT(The<BoardLock>().Holders(BoardLock::Play), 0) << line;
    Pass(1.5);
    EXPECT_TRUE(The<BoardLock>().GameCanRun()) << line;
  }
}

TEST_F(GameScreen, ATapHurriesTheStart) {
  Pass(5);
  StartBanner::Show("Best score:", "");
  Pass(.5);
  The<Pointers>().Down(0, {540, 900});
  Pass(.1);
  The<Pointers>().Up(0, {540, 900});
  // Only 1.1 seconds have passed since Show, a time at which an undisturbed banner wouldn't even
  // have its last text.
  Pass(.5);
  EXPECT_TRUE(The<BoardLock>().GameCanRun());
  EXPECT_EQ(The<World>().clock.scale, 1) << "the game itself takes its time";
}

}  // namespace
}  // namespace tumbro
