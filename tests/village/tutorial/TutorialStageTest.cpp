/*
 * Plays the tutorial up to a chosen step, kills the game and plays on to the end. OpenGame puts
 * small scenes in place of the real ones and starts the loader, and TakeStep clicks once. Wherever
 * the kill comes, one statue must stand in the end and the 60 shamo lent for it must be spent
 * once.
 */
#include "village/tutorial/TutorialStage.h"

#include <algorithm>

#include "../VillageTest.h"
#include "persistence/Player.h"
#include "village/menus/LevelInfoPresentorMenu.h"
#include "village/screen/BuildingSigns.h"

namespace tumbro {
namespace {

constexpr int steps = 6;

class TutorialStageTest : public VillageTest, public testing::WithParamInterface<int> {
 protected:
  void OpenGame() {
    The<Templates>().Put("scenes/Tribe",
                         "<Node name='Tribe'><VillageScene/><Use template='village/ListButton'/>"
                         "<Use template='village/Tutorial'><TutorialRepresentor later='btnBuild'/></Use></Node>");
    The<Templates>().Put("scenes/LevelCommonScene", "<Node name='bare'/>");
    The<Scenes>().Load("LevelLoader");
    Wait(1);
  }
  void TakeStep() {
    // After the last step there is no stage, so a further call only waits. The second loop relies
    // on it when it takes all six steps, however many were taken before the kill.
    if (auto* stage = The<World>().FindComponent<TutorialStage>()) stage->OnClickActivation();
    Wait(1);
  }
  static bool GiftHangsThere() {
    auto signs = The<World>().FindComponents<BuildingSigns>();
    return std::ranges::any_of(signs, [](auto* each) { return each->reward->Active(); });
  }
};

TEST_P(TutorialStageTest, BuildsOneStatueAndLendsNothingTwiceWhereverTheGameIsKilled) {
  OpenGame();
  ASSERT_EQ(Red(), 60);
  for (int step = 0; step < GetParam(); ++step) TakeStep();
  // The second step pays, so after none or one the 60 are still there.
  EXPECT_EQ(Red(), GetParam() < 2 ? 60 : 0) << "the statue takes it all";
  KillAndBeginAgain();
  OpenGame();
  for (int step = 0; step < steps; ++step) {
    if (auto* menu = The<World>().FindComponent<LevelInfoPresentorMenu>()) {
      EXPECT_EQ(menu->upgrade->amount->ShownText(), "60 / 60") << "what it takes";
      EXPECT_FALSE(menu->btnClose->Active()) << "it would not answer";
    }
    EXPECT_FALSE(GiftHangsThere()) << "nobody could take it";
    int stage = Player().tutorialStage;
    EXPECT_EQ(The<World>().Find("btnBuild") != nullptr, stage >= 3 && stage < 6) << "comes when it answers";
    TakeStep();
  }
  EXPECT_EQ(The<Scenes>().Active(), "LevelCommonScene");
  EXPECT_EQ(Player().tutorialStage, 6);
  EXPECT_EQ(Red(), 0);

  Player().tutorialPlayed = true;
  Enter(0);
  Wait(4);
  EXPECT_EQ(The<Scenes>().Active(), "Tribe");
  EXPECT_EQ(Building(elementsType::statue).GetCurrentLevel(), 1);
  EXPECT_FALSE(The<World>().FindComponent<TutorialStage>());
  EXPECT_TRUE(GiftHangsThere());
}

// The end of the range is excluded, so the kills come after 0 to 6 steps.
INSTANTIATE_TEST_SUITE_P(KilledAfterStep, TutorialStageTest, testing::Range(0, steps + 1));

}  // namespace
}  // namespace tumbro
