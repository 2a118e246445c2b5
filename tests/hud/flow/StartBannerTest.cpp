#include "hud/flow/StartBanner.h"

#include "hud/GameScreen.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

TEST_F(GameScreen, OnlyABannerWithLinesKeepsThePlayerWaiting) {
  Pass(5);  // the game's own
  for (auto [line, waits] : {std::pair{"Best score:", true}, {"", false}}) {
    StartBanner::Show(line, "");
    Pass(1.2);
    EXPECT_EQ(The<BoardLock>().Holders(BoardLock::Play) > 0, waits) << line;
    Pass(3);
    EXPECT_TRUE(The<BoardLock>().GameCanRun()) << line;
  }
}

}  // namespace
}  // namespace tumbro
