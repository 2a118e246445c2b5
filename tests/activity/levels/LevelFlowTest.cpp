#include "activity/levels/ActivityMainGame.h"
#include "activity/levels/EnergyPopups.h"
#include "activity/levels/LevelTargetPopup.h"
#include "activity/levels/ResultPopups.h"
#include "activity/levels/StepPopups.h"
#include "hud/GameScreen.h"
#include "hud/flow/PauseMenu.h"
#include "platform/scene/Scenes.h"

namespace tumbro {
namespace {

class LevelFlow : public GameScreen {
 protected:
  ActivityMainGame& level = The<ActivityMainGame>();

  LevelFlow() : GameScreen(GameModeEnum::Normal, "Home") {
    player.activityTutorialPlayed_Ice = true;
    player.gems = 100;
    Enter();
  }

  void Enter() {
    game.activity.currentActivityLevelConfig = {.rowNumAtStart = 3,
                                                .levelID = 1,
                                                .questTargetList = {{.colorId = 1, .target = 1}},
                                                .stepNumber = 2,
                                                .enabledSpecialBrick = {EnabledSpecialBrick::ICE}};
    game.board.gameMode = GameModeEnum::Activity;
    The<LevelManager>().ResetScene();  // as whoever leaves a game does
    The<Scenes>().Load("LevelActivityScene");
    Pass(1);
  }
  template <class Popup>
  void Confirm() {
    Part<Popup>().Confirm();
    Pass(.5);
  }
  void Play() {
    Confirm<LevelTargetPopup>();
    Pass(7);
  }
  void Back() {
    driver.Do("key back");
    Pass(1);
  }
  int Energy() { return int(player.NumEnergy()); }
  int Pieces() { return game.GetPuzzleSaveDataByID(0).unlockedPieceNum; }
  template <class Popup>
  bool Shown() {
    return SingletonManager::Get<Popup>() != nullptr;
  }
};

TEST_F(LevelFlow, AWinIsCountedOnceWhateverTheBackKeyDoes) {
  EXPECT_EQ(Energy(), 5);
  Play();
  EXPECT_EQ(Energy(), 4);
  game.activity.showPlus5Popup = true;  // the last step reached the last goal
  level.DestroyBrick({.colorId = 1, .skinId = 2}, {});
  Pass(1);
  EXPECT_TRUE(Shown<SuccessPopup>());
  EXPECT_FALSE(Shown<Plus5StepPopup>());
  EXPECT_EQ(Pieces(), 1);
  EXPECT_EQ(Energy(), 5);
  Back();
  EXPECT_FALSE(Shown<PauseMenu>());
  Pass(3);
  EXPECT_EQ(Pieces(), 1);
  EXPECT_EQ(The<Scenes>().Active(), "Home");
  EXPECT_TRUE(game.activity.needPlayPuzzleRewardAnimation);
}

TEST_F(LevelFlow, AKillRightAfterTheWinTakesNothing) {
  player.SetEnergy(3);
  Play();
  level.DestroyBrick({.colorId = 1, .skinId = 2}, {});
  while (Pieces() == 0) driver.Do("frames 1");
  Driver again(SetupOf(folder, GameModeEnum::Normal, "Home"));
  EXPECT_EQ(The<GameData>().GetPuzzleSaveDataByID(0).unlockedPieceNum, 1);
  EXPECT_EQ(int(Player().NumEnergy()), 3);
}

TEST_F(LevelFlow, AWinThatWasLeftDoesNotWinTheNextLevel) {
  Play();
  game.activity.activityMainGameSuccess = true;
  Enter();
  Play();
  EXPECT_FALSE(Shown<SuccessPopup>());
  EXPECT_EQ(Pieces(), 0);
}

TEST_F(LevelFlow, StepsAreOfferedTwice) {
  Play();
  level.MoveBrick();
  level.MoveBrick();
  Pass(1);
  Back();  // refused
  ASSERT_TRUE(Shown<PersuadePopup>());
  Confirm<PersuadePopup>();
  EXPECT_EQ(level.Referee().stepNumberCurrent, 5);
  EXPECT_EQ(player.gems, 40);
  for (int i = 0; i < 5; ++i) level.MoveBrick();
  Pass(1);
  EXPECT_EQ(level.GetCurrentPlusStep5Config().price, 90);
  Part<Plus5StepPopup>().Confirm();  // too poor: the shop opens over it
  EXPECT_EQ(player.gems, 40);
  EXPECT_EQ(level.Referee().stepNumberCurrent, 0);
}

TEST_F(LevelFlow, WithoutEnergyNothingBegins) {
  player.SetEnergy(.6f);
  Confirm<LevelTargetPopup>();
  ASSERT_TRUE(Shown<EnergyNotEnoughPopup>());
  Back();
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "Home");
}

TEST_F(LevelFlow, EnergyCanBeBought) {
  player.SetEnergy(0);
  Confirm<LevelTargetPopup>();
  Confirm<EnergyNotEnoughPopup>();
  EXPECT_EQ(Energy(), 5);
  EXPECT_EQ(player.gems, 10);
}

TEST_F(LevelFlow, NewFeaturesAreExplainedOnce) {
  player.activityTutorialPlayed_Ice = false;
  Confirm<LevelTargetPopup>();
  ASSERT_TRUE(Shown<TutorialActivity>());
  Confirm<TutorialActivity>();
  EXPECT_TRUE(player.activityTutorialPlayed_Ice);
  EXPECT_FALSE(Shown<TutorialActivity>());
}

}  // namespace
}  // namespace tumbro
