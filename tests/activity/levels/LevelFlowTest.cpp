/*
 * Plays activity levels from the first popup to their end and checks what the player gains, pays
 * and gets back. A level takes one energy when it begins; a win returns it and adds a piece, and a
 * loss keeps it. A level cut off by a kill is undone at the next start, with the gems and boosters
 * spent in it. The fixture enters a level at once, Play confirms its target, and EnergyAfterKill
 * starts a second game on the same folder to see what was really saved.
 */
#include "activity/levels/ActivityMainGame.h"
#include "activity/levels/ActivityRules.h"
#include "activity/levels/EnergyPopups.h"
#include "activity/levels/LevelTargetPopup.h"
#include "activity/levels/ResultPopups.h"
#include "activity/levels/StepPopups.h"
#include "engine/boosters/BoosterManager.h"
#include "engine/levels/LevelFlow.h"
#include "engine/outside/ActivityModePopupManager.h"
#include "hud/GameScreen.h"
#include "hud/flow/PauseMenu.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerNews.h"
#include "persistence/PlayerRecords.h"
#include "platform/files/FileSaver.h"
#include "platform/scene/Scenes.h"

namespace tumbro {
namespace {

class LevelFlowTest : public GameScreen {
 protected:
  ActivityMainGame& level = The<ActivityMainGame>();
  const std::vector<PlusStep5Config> offers = GetActivityRules().plusStep5ConfigList;

  LevelFlowTest() : GameScreen(GameModeEnum::Normal, "Home") {
    // Ice is marked as explained, because its explanation would otherwise come between the target
    // popup and the level.
    player.activityTutorialPlayed_Ice = true;
    player.gems = 100;
    Enter();
  }

  void Enter() {
    // The smallest level that can be won or lost: one brick of colour 1 wins it, and two steps use
    // it up. It has to be set before the scene loads.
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
  // One slide away from the goal: a blue brick falls and fills the row.
  void LoadLastSlide() {
    std::ofstream(folder.path / "board.json") << R"({"rows": [[4,4,4,4,7,7,7,0],[0,0,0,0,0,0,9,0]],
                                                     "bricks": {"9": {"colour": 1}}})";
    driver.Do("load board " + (folder.path / "board.json").string());
    // The goal's brick is destroyed with colour 1 and skin 2 elsewhere in these tests, and the
    // board file sets just the colour. Brick 9 lies over column 6, so sliding it by one drops it
    // into the gap at column 7.
    game.board.brickFeatures.Find(9)->skinId = 2;
    Pass(.5);
  }

 public:
  // Public because the functions in the table of LevelEnds call it from outside the class.
  void Leave() {
    driver.Do("key back");
    Pass(.5);
    driver.Do("tap btnExit");
    Pass(.5);
    driver.Do("tap btnConfirmButton");
    Pass(2);
  }

 protected:
  int EnergyAfterKill() {
    The<FileSaver>().Wait();  // a killed game's has no thread any more
    Driver::Setup later = SetupOf(folder, GameModeEnum::Normal, "Home");
    // A minute brings less than one energy, and the cast to int drops the fraction. So a whole
    // unit more can't come from waiting.
    later.clock += std::chrono::minutes(1);
    Driver again(later);
    return int(Player().NumEnergy());
  }
  int Energy() { return int(player.NumEnergy()); }
  int Pieces() { return game.GetPuzzleSaveDataByID(0).unlockedPieceNum; }
  template <class Popup>
  bool Shown() {
    // Asks for the popup without creating one, which would make the answer true.
    return SingletonManager::Get<Popup>() != nullptr;
  }
};

TEST_F(LevelFlowTest, AWinIsCountedOnceWhateverTheBackKeyDoes) {
  EXPECT_EQ(Energy(), 5);
  Play();
  EXPECT_EQ(Energy(), 4);
  // Set by hand so that the offer of more steps and the win fall together. The win must go first,
  // and the energy goes from 4 back to 5.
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

TEST_F(LevelFlowTest, AKillRightAfterTheWinTakesNothing) {
  // Below the full five, so that a returned energy can be told from a refill: 3 falls to 2 at the
  // start and must be 3 again. The kill comes in the very frame in which the piece is counted.
  player.SetEnergy(3);
  Play();
  level.DestroyBrick({.colorId = 1, .skinId = 2}, {});
  while (Pieces() == 0) driver.Do("frames 1");
  The<FileSaver>().Wait();  // a killed game's has no thread any more
  Driver again(SetupOf(folder, GameModeEnum::Normal, "Home"));
  EXPECT_EQ(The<GameData>().GetPuzzleSaveDataByID(0).unlockedPieceNum, 1);
  EXPECT_EQ(int(Player().NumEnergy()), 3);
}

TEST_F(LevelFlowTest, TheWinningSlideWinsThoughThePlayerLeavesAtOnce) {
  player.SetEnergy(3);
  Play();
  LoadLastSlide();
  driver.Do("drag 9 1");
  EXPECT_EQ(level.Referee().goals[0].progress, 0);  // the brick hasn't even fallen
  Leave();
  EXPECT_EQ(The<Scenes>().Active(), "Home");
  EXPECT_EQ(Pieces(), 1);
  EXPECT_EQ(Energy(), 3);
  EXPECT_TRUE(game.activity.needPlayPuzzleRewardAnimation);
  EXPECT_EQ(EnergyAfterKill(), 3);
}

TEST_F(LevelFlowTest, WhoLeavesUnderTheSmasherLeavesNothingBroken) {
  std::string faults;
  // Gathers the failures that the game reports while the player leaves, so that the test can
  // demand that there were none.
  The<PlayerNews>().failed.Add([&](auto, const std::string& what) { faults += what; });
  The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanBoard)->unlocked = true;
  Play();
  std::ofstream(folder.path / "board.json") << R"({"rows": [[8,8,8,8,0,0,0,1],[0,0,0,0,12,12,12,12]]})";
  driver.Do("load board " + (folder.path / "board.json").string());
  Pass(.5);
  driver.Do("tap btnBoosterSmashBlocks");
  Pass(.1);
  ASSERT_FALSE(game.board.FindBrick(12).Exists()) << "it is in pieces";
  Leave();
  EXPECT_EQ(The<Scenes>().Active(), "Home");
  EXPECT_EQ(faults, "");
}

TEST_F(LevelFlowTest, TheWinningSlideWinsThoughTheWindowIsClosed) {
  player.SetEnergy(3);
  The<World>().Quit();  // no turn is due before the level
  Play();
  LoadLastSlide();
  driver.Do("drag 9 1");
  EXPECT_EQ(Pieces(), 0);
  // No frame passes between this and the check, so quitting itself has to play the pending turn to
  // its end and save the win.
  The<World>().Quit();
  EXPECT_EQ(Pieces(), 1);
  EXPECT_EQ(EnergyAfterKill(), 3);
}

TEST_F(LevelFlowTest, AWinThatWasLeftDoesNotWinTheNextLevel) {
  Play();
  // Stands for a win that was never shown. Entering the next level has to clear it, or that level
  // would end in success at once.
  game.activity.activityMainGameSuccess = true;
  Enter();
  Play();
  EXPECT_FALSE(Shown<SuccessPopup>());
  EXPECT_EQ(Pieces(), 0);
}

TEST_F(LevelFlowTest, StepsAreOfferedTwice) {
  Play();
  level.MoveBrick();
  level.MoveBrick();
  Pass(1);
  Back();  // refused
  ASSERT_TRUE(Shown<PersuadePopup>());
  EXPECT_EQ(Part<PersuadePopup>().message->text, Texts::Get("txt_PieceMissingInfo")) << "nothing is close yet";
  Confirm<PersuadePopup>();
  // Both steps were used, so the five bought ones are all there is.
  EXPECT_EQ(level.Referee().stepNumberCurrent, 5);
  EXPECT_EQ(player.gems, 100 - offers[0].price);
  for (int i = 0; i < 5; ++i) level.MoveBrick();
  Pass(1);
  EXPECT_EQ(level.GetCurrentPlusStep5Config().price, offers[1].price);
  // One gem short of the second offer: neither gems nor steps may change.
  player.gems = offers[1].price - 1;
  Part<Plus5StepPopup>().Confirm();  // too poor: the shop opens over it
  EXPECT_EQ(player.gems, offers[1].price - 1);
  EXPECT_EQ(level.Referee().stepNumberCurrent, 0);
}

TEST_F(LevelFlowTest, OutOfStepsItIsLostUntilMoreAreBoughtWhichComeBackWithIt) {
  player.SetEnergy(3);
  Play();
  level.MoveBrick();
  level.MoveBrick();
  Pass(1);
  // Once the steps are out the level counts as lost, so a kill returns nothing. Buying steps takes
  // that back, and a later kill restores the energy and the gems.
  EXPECT_EQ(EnergyAfterKill(), 2);
  Confirm<Plus5StepPopup>();
  EXPECT_EQ(player.gems, 100 - offers[0].price);
  // Restarts twice, because what the first one gives back must not be given again by the second.
  for (int kills = 0; kills < 2; ++kills) {
    EXPECT_EQ(EnergyAfterKill(), 3);
    EXPECT_EQ(The<IOManager>().GetUserPref()->gems, 100);
  }
}

TEST_F(LevelFlowTest, ABoosterComesBackWithItToo) {
  auto smashers = [] { return The<IOManager>().GetGameBooster()->Find(BoosterName::CleanBoard)->count; };
  The<BoosterManager>().UnlockBooster(BoosterName::CleanBoard);
  Play();
  driver.Do("tap btnBoosterSmashBlocks");
  // Waits until the use of the booster is saved, since smashers reads from disk. The limit of 600
  // frames keeps a failure from hanging the test.
  for (int frames = 0; frames < 600 && smashers() > 0; ++frames) driver.Do("frames 1");
  EXPECT_EQ(smashers(), 0);
  // Called for its restart, which gives the booster back. The energy doesn't matter here.
  EnergyAfterKill();
  EXPECT_EQ(smashers(), 1);
}

TEST_F(LevelFlowTest, WithoutEnergyNothingBegins) {
  // Less than one whole energy doesn't start a level.
  player.SetEnergy(.6f);
  Confirm<LevelTargetPopup>();
  ASSERT_TRUE(Shown<EnergyNotEnoughPopup>());
  Pass(.3);
  Back();
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "Home");
}

TEST_F(LevelFlowTest, EnergyCanBeBought) {
  player.SetEnergy(0);
  Confirm<LevelTargetPopup>();
  Confirm<EnergyNotEnoughPopup>();
  EXPECT_EQ(Energy(), 5);
  // A full refill of five has cost 90 of the 100 gems.
  EXPECT_EQ(player.gems, 10);
}

TEST_F(LevelFlowTest, NewFeaturesAreExplainedOnce) {
  player.activityTutorialPlayed_Ice = false;
  Confirm<LevelTargetPopup>();
  ASSERT_TRUE(Shown<TutorialActivity>());
  Confirm<TutorialActivity>();
  EXPECT_TRUE(player.activityTutorialPlayed_Ice);
  EXPECT_FALSE(Shown<TutorialActivity>());
}

// One way for a level to end, or not to end, with the energy before it and the energy expected
// after a kill.
struct LevelEnd {
  const char* name;
  int energyBefore, energyAfterKill;
  void (*act)(LevelFlowTest&);
};

struct LevelEnds : LevelFlowTest, testing::WithParamInterface<LevelEnd> {};

TEST_P(LevelEnds, OnlyALevelWithoutOneGivesItsEnergyBackAfterAKill) {
  player.SetEnergy(float(GetParam().energyBefore));
  Play();
  EXPECT_EQ(Energy(), GetParam().energyBefore - 1);
  GetParam().act(*this);
  EXPECT_EQ(EnergyAfterKill(), GetParam().energyAfterKill);
  // Asked twice, so that a second restart can't return the energy once more.
  EXPECT_EQ(EnergyAfterKill(), GetParam().energyAfterKill);
}

// Without an end the energy comes back even above five, as 7 shows; with one, 3 stays at 2. The
// names become parts of test names, so they must be unique and free of spaces.
INSTANTIATE_TEST_SUITE_P(
    , LevelEnds,
    testing::Values(
        LevelEnd{"None", 3, 3, [](LevelFlowTest&) {}}, LevelEnd{"NoneWithAllEnergy", 5, 5, [](LevelFlowTest&) {}},
        LevelEnd{"NoneWithBoughtEnergy", 7, 7, [](LevelFlowTest&) {}},
        LevelEnd{"Left", 3, 2, [](LevelFlowTest& game) { game.Leave(); }},
        LevelEnd{"Overflow", 3, 2, [](LevelFlowTest&) { The<ActivityModePopupManager>().OpenFailPopup(); }},
        LevelEnd{"CloudRecords", 3, 2, [](LevelFlowTest&) { The<PlayerNews>().recordsReadFromServer.Raise(); }},
        LevelEnd{"AccountDeleted", 3, 2, [](LevelFlowTest&) { The<PlayerNews>().accountDeleting.Raise(); }}),
    [](const auto& tested) { return tested.param.name; });

}  // namespace
}  // namespace tumbro
