/*
 * Checks which moves a GamePlayTracker still remembers after seven of them, in its text and its
 * pictures.
 */
#include "shell/developer/ReportTools.h"

#include "hud/GameScreen.h"

namespace tumbro {
namespace {

TEST_F(GameScreen, TheLastFiveMovesAndTheRunningOneAreRemembered) {
  Ref<GamePlayTracker> tracker = The<World>().Scene().Add("tracker").Add<GamePlayTracker>();
  Ref<GamePlayTracker> second = The<World>().Scene().Add("second").Add<GamePlayTracker>();
  // A second tracker does not survive being added while the first one lives.
  EXPECT_FALSE(second);
  for (int move = 1; move <= 7; ++move) {
    // True opens a move and false adds to it. Move 7 is still the running one, so the five before
    // it are 2 to 6 and the text starts with move 2.
    tracker->AddNewText("slid " + std::to_string(move), true);
    tracker->AddNewText("settled " + std::to_string(move), false);
  }
  std::string all = tracker->GetResult();
  EXPECT_EQ(tracker->GamePlayImage().size(), 5u);
  EXPECT_EQ(all.find("slid 1"), all.npos);
  EXPECT_EQ(all.find("slid 2\n" + std::string(118, '-') + "\nsettled 2\n"), 0u);
  EXPECT_NE(all.find("settled 7"), all.npos);
}

}  // namespace
}  // namespace tumbro
