/*
 * Plays whole games on the real screen and checks what opens, closes and is kept between the start
 * banner, a pause, the overflow, the revival offer and the results. Tests set the player's
 * counters first, then load a board that is too high, since those counters decide which offer
 * follows. Time moves only as the driver passes it, so the order of taps and waits is part of each
 * case. Much is read back from shared services: the game data, the player, the saved game and the
 * dialogs showing.
 */
#include "engine/outside/CanvasManager.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/Main.h"
#include "engine/turn/ScoreManager.h"
#include "hud/GameScreen.h"
#include "hud/flow/PauseMenu.h"
#include "hud/flow/RevivalManager.h"
#include "hud/flow/UpSellDecisionMaker.h"
#include "hud/results/PanelGameOver.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/DialogMessageWithImage.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "videos/AdsRequestHelper.h"
#include "videos/FilmDriver.h"

namespace tumbro {
namespace {

// Waits that are long enough for one phase each: the banner from the start of the scene, the crash
// from the loading of the board, the results from the moment nothing more can save the game.
constexpr double bannerSeconds = 3.5, crashSeconds = 3.2, resultsSeconds = 4;

struct Flow : GameScreen {
  using GameScreen::GameScreen;

  template <class C>
  bool Shows() {
    return The<World>().FindComponent<C>() != nullptr;
  }
  // Half a second lets a dialog open or close before the next look. Tests that need two taps in
  // quick succession, or a look right after one, call the driver themselves.
  void Tap(const std::string& name) {
    driver.Do("tap " + name);
    Pass(.5);
  }
  void Back() {
    driver.Do("key back");
    Pass(.5);
  }
  // Bricks up to the last row, and none that could fall or clear.
  void Overflow(double seconds = crashSeconds) { PileUp(10, seconds); }
  void PileUp(int height, double seconds) {
    std::string rows;
    for (int row = 0; row < height; row++) {
      // One brick per row, all in column 0, so no row of eight can fill and each brick rests on
      // the one below. The ids differ: ten rows give 401, 405 and so on up to 437.
      rows += (row ? ",[" : "[") + std::to_string(row * 4 + 401) + ",0,0,0,0,0,0,0]";
    }
    std::ofstream(folder.path / "board.json") << "{\"rows\": [" + rows + "], \"bricks\": {}}";
    driver.Do("load board " + (folder.path / "board.json").string());
    Pass(seconds);
  }
  // An offer for gems.
  void BeOffered(int gems) {
    // One finished game is needed, because the first game ends without an offer. The revival count
    // chooses the kind: 0 is free, 1 costs gems and 2 asks for a film. Both must be set before the
    // board overflows.
    player.count_TotalGameEnd = 1;
    player.tutorialRevivalCount = 1;
    player.gems = gems;
    Pass(bannerSeconds);
    Overflow();
    ASSERT_TRUE(Shows<RevivalManager>());
  }
};

TEST_F(Flow, PauseHoldsTheGameAndAlsoTheStartThatWasOnItsWay) {
  Pass(.4);
  Back();
  ASSERT_TRUE(Shows<PauseMenu>());
  // The banner's whole time goes by under the menu, and still the game mustn't run. The start is
  // held back and comes with the continue button.
  Pass(bannerSeconds);
  EXPECT_FALSE(game.gameCanRun);
  Tap("btnContinue");
  EXPECT_FALSE(Shows<PauseMenu>());
  EXPECT_TRUE(game.gameCanRun);

  Tap("btnPause");
  EXPECT_FALSE(game.gameCanRun);
  Tap("btnExit");
  Back();  // closes the question
  EXPECT_TRUE(Shows<PauseMenu>());
  EXPECT_FALSE(game.gameCanRun);
  Back();
  EXPECT_TRUE(game.gameCanRun);
}

TEST_F(Flow, PauseTellsTheBestScoreThatTheBoardTells) {
  Pass(bannerSeconds);
  player.userHighScore = 0;
  Back();
  EXPECT_FALSE(The<World>().Find("txtHighScore")) << "nobody has a best score in the first game";
  Back();
  player.userHighScore = 900;
  // The larger of the two numbers is told: 300 stays below the record of 900, while 1508 is
  // already above it although the game hasn't ended.
  for (const auto& [score, best] : {std::pair(300, "Best: 900"), {1508, "Best: 1,508"}}) {
    game.board.currentScore = score;
    Back();
    EXPECT_EQ(TextOf("txtHighScore"), best);
    Back();
  }
  Back();
  game.board.currentScore = 1520;
  Pass(.2);
  EXPECT_EQ(TextOf("txtHighScore"), "Best: 1,520") << "the last slide's points came after the pause";
}

TEST_F(Flow, BricksStandStillUntilAllThatLiesOverThemHasGoneInWhateverOrder) {
  Pass(bannerSeconds + 2);
  // The lock gives two answers. GameCanRun is true again as soon as the pause menu has gone, but
  // MayMove waits for every dialog, here the message and the question.
  const BoardLock& lock = The<BoardLock>();
  ASSERT_TRUE(lock.MayMove());
  The<CanvasManager>().ShowPauseMenu();
  Dialog* menu = The<World>().FindComponent<PauseMenu>();
  Dialog* message = Tell("wait");
  Dialog* question = Ask("Sure?", "", "Yes", [] {});
  Pass(.5);
  EXPECT_FALSE(Part<Main>().touchInputObject->Active());
  menu->Hide();  // the lowest goes first
  Pass(.5);
  EXPECT_TRUE(lock.GameCanRun());
  EXPECT_FALSE(lock.MayMove());
  // A dialog that is destroyed must give up its hold just as a hidden one does, or the bricks
  // would stay locked for good.
  The<World>().Destroy(*question->node);  // without its hide
  Pass(.5);
  EXPECT_FALSE(lock.MayMove());
  message->Hide();
  Pass(.5);
  EXPECT_TRUE(lock.MayMove());
  EXPECT_TRUE(Part<Main>().touchInputObject->Active());
}

TEST_F(Flow, RestartAsksAndThenForgetsTheGame) {
  Pass(bannerSeconds + 2);
  ASSERT_TRUE(The<IOManager>().isThereGameInProgressFile());
  game.board.currentScore = 600;
  Tap("btnPause");
  Tap("btnExit");
  Tap("btnCancelButton");
  Tap("btnRestart");
  Vec2 yes = BoxOnScreen(Named("btnConfirmButton")).Centre();
  driver.Do("tap " + std::to_string(yes.x) + ' ' + std::to_string(yes.y));
  EXPECT_TRUE(The<IOManager>().isThereGameInProgressFile()) << "who taps at once hasn't read the question";
  driver.Do("tap btnConfirmButton");
  // One frame is enough for both effects: the saved game is gone, and its 600 points have become
  // the best score.
  driver.Do("frames 1");
  EXPECT_FALSE(The<IOManager>().isThereGameInProgressFile());
  EXPECT_EQ(player.userHighScore, 600) << "a best score stays";
  Pass(bannerSeconds + 3);
  EXPECT_EQ(The<Scenes>().Active(), "LevelCommonScene");
  EXPECT_TRUE(game.gameCanRun);
}

TEST_F(Flow, GemsBuyNewBricksOnceHoweverOftenTheButtonIsTapped) {
  BeOffered(50);
  EXPECT_FALSE(The<World>().Find("Danger")) << "nothing is left that could overflow";
  Button& button = *The<World>().FindComponent<RevivalManager>()->BtnRevivalItemUse;
  // Both clicks come without a frame between them, so the dialog has had no time to close. The
  // price is 50, and a second revival would show in the count.
  button.Click();
  button.Click();
  Pass(1);
  EXPECT_EQ(player.gems, 0) << "exactly enough is enough";
  EXPECT_EQ(game.board.revivalsUsedInThisGame, 1);
  EXPECT_FALSE(Shows<RevivalManager>());
  Pass(4);
  EXPECT_TRUE(game.gameCanRun);
  EXPECT_FALSE(game.board.levelOver);
  EXPECT_FALSE(game.board.boardMatrix.RowEmpty(0));
}

TEST_F(Flow, WhoeverIsCutShortAtTheOfferFindsTheGameAgain) {
  game.board.currentScore = 500;
  BeOffered(120);
  // The save must hold the board from before the monster ate it, with the brick in the top row,
  // though the board on the screen is already empty.
  auto saved = The<IOManager>().LoadGameInProgress();
  ASSERT_TRUE(saved);
  EXPECT_EQ(saved->currentScore, 500);
  EXPECT_NE(saved->boardMatrix.back()[0], 0) << "the monster eats it again, and asks again";
  driver.Do("tap BtnRevivalItemUse");
  // Read right after the tap, with no time passed: the revival has to be saved together with the
  // payment, not when the new bricks have come.
  EXPECT_EQ(The<IOManager>().LoadGameInProgress()->revivalsUsedInThisGame, 1) << "never pays twice";
}

TEST_F(Flow, TheOfferWaitsUntilNothingElseIsOpen) {
  player.count_TotalGameEnd = 1;
  Pass(bannerSeconds);
  // Only one second, so that the message opens while the crash still runs and before the offer
  // could come.
  Overflow(1);
  Tell("wait");
  Pass(crashSeconds);
  EXPECT_FALSE(Shows<RevivalManager>());
  EXPECT_TRUE(game.board.boardMatrix.RowEmpty(0));
  Back();
  Pass(.5);
  EXPECT_TRUE(Shows<RevivalManager>());
}

TEST_F(Flow, AGameGoesOnAfterAnotherLookAtTheTutorial) {
  Pass(bannerSeconds + 2);
  game.board.currentScore = 500;
  int32_t gems = player.gems;
  Tap("btnPause");
  Tap("btnTutorial");
  Tap("btnConfirmButton");
  Pass(4);
  Tap("btnTutorialModalContinue");
  Pass(2);
  driver.Do("drag " + std::to_string(game.board.boardMatrix[1][5]) + " -3");
  Pass(4);
  // The tutorial counts from zero, so its first row gives 8 and not 508. The 500 of the
  // interrupted game must come back when the tutorial is left.
  EXPECT_EQ(game.board.currentScore, 8);
  The<ScoreManager>().SetEarnedGem(2);
  EXPECT_EQ(player.gems, gems) << "it can't be played for gems";
  Back();
  Pass(4);
  EXPECT_EQ(game.board.currentScore, 500);
  EXPECT_TRUE(game.gameCanRun);
}

TEST_F(Flow, TwoTapsOnATipUseOneBooster) {
  Pass(bannerSeconds + 2);
  UILoader::Instance().PushDialog<DialogMessageWithImage>(UIPrefabs::panelGameMessageWithImage)->init("Blowing");
  Pass(.5);
  // Sent through the driver, as Tap would let half a second pass and the dialog could be gone
  // before the second one.
  driver.Do("tap btnContinue");
  driver.Do("tap btnContinue");
  Pass(8);
  EXPECT_EQ(The<PlayerRecords>().gameBoosters.Find(BoosterName::BlowingBrick)->count, 1);
}

// A player in danger with nothing to help: nine rows, one fewer than overflow, and every booster
// at zero. With a refresh cost of 20, a proposal of three boosters costs 60 gems.
struct DangerWithoutBoosters : Flow {
  DangerWithoutBoosters() {
    Pass(bannerSeconds + 1);
    player.count_TotalGameEnd = 2;
    PileUp(9, 3);
    game.board.currentLevel = 5;
    for (Booster& booster : The<PlayerRecords>().gameBoosters.boosterList) {
      booster.count = 0;
      booster.refreshCost = 20;
    }
  }
  void Decide() {
    // Thirty calls in a row must lead to no more than one proposal, which shows once the first is
    // closed.
    for (int draw = 0; draw < 30; ++draw) The<UpSellDecisionMaker>().DecideToProposeBoosterOnDanger();
  }
};

TEST_F(DangerWithoutBoosters, ThePriceOfAProposedOneBuysIt) {
  Decide();
  Pass(1);
  // 59 gems are one too few, so that tap opened the shop and took nothing. With 60 the same button
  // buys three boosters at 20 each and leaves zero.
  player.gems = 59;
  Tap("btnContinue");
  EXPECT_EQ(player.gems, 59);
  Back();  // closes the shop
  player.gems = 60;
  Tap("btnContinue");
  EXPECT_EQ(player.gems, 0);
  EXPECT_EQ(The<PlayerRecords>().gameBoosters.Find(BoosterName::BlowingBrick)->count, 3);
  EXPECT_FALSE(UILoader::Instance().HasDialogShowing());
}

TEST_F(DangerWithoutBoosters, ABoosterIsProposedBetweenTwoMovesAndCanBeDeclined) {
  ASSERT_FALSE(game.now.dangerZoneList.empty());
  Dialog* shop = Tell("a shop");
  Decide();
  Pass(1);
  EXPECT_FALSE(Shows<DialogMessageWithImage>()) << "over what the player has opened";
  shop->Hide();
  Pass(.5);
  ASSERT_TRUE(Shows<DialogMessageWithImage>());
  EXPECT_EQ(TextOf("gems"), "60") << "he has none left";
  driver.Do("tap 540 200");  // was on its way to a brick
  Pass(1);
  ASSERT_TRUE(Shows<DialogMessageWithImage>());
  driver.Do("tap 540 1000");
  Pass(.5);
  EXPECT_TRUE(Shows<DialogMessageWithImage>()) << "that was no miss";
  // The same place as the first tap, which came half a second after the proposal appeared and was
  // ignored. By now it has been open for about two seconds, so a tap beside it declines.
  driver.Do("tap 540 200");
  Pass(1);
  EXPECT_FALSE(Shows<DialogMessageWithImage>()) << "and there is only one";
}

TEST_F(Flow, AnOfferThatIsClosedAfterAVisitToTheShopIsDeclined) {
  BeOffered(10);
  // 10 gems don't pay the price of 50, so the shop opens over the offer, which has to stay. Only
  // the second back key declines it, and the game then counts as ended once, from 1 to 2.
  Tap("BtnRevivalItemUse");
  ASSERT_TRUE(Shows<RevivalManager>());
  EXPECT_FALSE(game.gameCanRun);
  Back();  // closes the shop
  ASSERT_TRUE(Shows<RevivalManager>());
  EXPECT_EQ(player.gems, 10);
  Back();
  EXPECT_FALSE(Shows<RevivalManager>());
  Pass(resultsSeconds);
  EXPECT_TRUE(Shows<PanelGameOver>());
  EXPECT_EQ(player.count_TotalGameEnd, 2);
}

TEST_F(Flow, TheFirstOfferIsFreeAndStays) {
  player.count_TotalGameEnd = 1;
  Pass(bannerSeconds);
  Overflow();
  // The back key can't close the free offer. Taking it raises the revival count to 1, from where
  // the next offer costs gems.
  Back();
  ASSERT_TRUE(Shows<RevivalManager>());
  Tap("BtnRevivalItemUse");
  EXPECT_FALSE(Shows<RevivalManager>());
  EXPECT_EQ(player.tutorialRevivalCount, 1);
}

TEST_F(Flow, OnlyAFilmSeenToItsEndRevives) {
  The<FilmNetwork>().shareWithoutFilm = 0;
  The<AdsRequestHelper>().Init([] {});
  player.count_TotalGameEnd = 1;
  player.tutorialRevivalCount = 2;
  Pass(bannerSeconds);
  Overflow();
  // The first round leaves the film, and the offer must still stand for another try. The second
  // watches on to the end. So two films started give one revival, and the count goes from 2 to 3.
  for (bool toItsEnd : {false, true}) {
    Tap("BtnRevivalItemUse");
    Back();
    Tap(toItsEnd ? "btnWatchOn" : "btnLeave");
    Pass(toItsEnd ? 7 : 1);
    EXPECT_EQ(Shows<RevivalManager>(), !toItsEnd);
  }
  EXPECT_EQ(game.board.revivalsUsedInThisGame, 1);
  EXPECT_EQ(player.tutorialRevivalCount, 3);
}

TEST_F(Flow, AFirstGameEndsWithoutAnOfferAndLeavesNothingBehind) {
  game.board.currentScore = 500;
  Pass(bannerSeconds);
  Overflow();
  EXPECT_FALSE(Shows<RevivalManager>());
  bool early = false;
  // Registered before the results come, so it runs at the first moment that no dialog is open. If
  // that moment lies before the results, early becomes true.
  UILoader::Instance().WhenFree(0, [&] { early = !Shows<PanelGameOver>(); });
  Pass(resultsSeconds);
  EXPECT_TRUE(Shows<PanelGameOver>());
  EXPECT_FALSE(early) << "the results would close what opens before them";
  EXPECT_TRUE(game.gameOverActive);
  EXPECT_FALSE(The<IOManager>().isThereGameInProgressFile());
  EXPECT_FALSE(The<World>().Find("newBest"));  // it waits for the last dialog
  Pass(resultsSeconds);
  EXPECT_TRUE(The<World>().Find("newBest"));
  EXPECT_TRUE(The<World>().Find("rays"));
  Pass(7);
  EXPECT_FALSE(The<World>().Find("rays")) << "they would be painted anew for ever, over half of the screen";
  The<GUIEventListener>().GoHome();
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "Home");
  EXPECT_FALSE(game.gameOverActive);
}

TEST_F(Flow, NothingOpensBetweenAGameAndItsResults) {
  Pass(bannerSeconds);
  Overflow(0);
  // Looks every tenth of a second, since a short gap between two phases would be enough for a
  // panel to slip in. The limit of 7.2 seconds ends the loop if the results never come.
  for (double waited = 0; !Shows<PanelGameOver>() && waited < crashSeconds + resultsSeconds; waited += .1) {
    EXPECT_FALSE(The<Attention>().PanelMayOpen()) << waited;
    Pass(.1);
  }
  EXPECT_TRUE(Shows<PanelGameOver>());
  EXPECT_EQ(TextOf("txtMessage").find('0'), std::string::npos) << "without a best score none is told";
}

TEST_F(Flow, AGameTakesNothingFromTheLastOneWhicheverWayLedOutOfIt) {
  game.now.shamoCollectedDuringGame = 21;
  game.now.questDataSource = Bytes{"quests"};
  // Without a saved game nothing can be restored, so a 21 or quests found afterwards could only
  // have been carried over in memory.
  The<IOManager>().ResetGameInProgress();
  for (const char* scene : {"Settings", "LevelCommonScene"}) {
    driver.Do("call Scenes.Load(" + std::string(scene) + ")");
    driver.Do("frames 3");
  }
  EXPECT_EQ(game.now.shamoCollectedDuringGame, 0);
  EXPECT_FALSE(game.now.questDataSource);
}

TEST_F(Flow, WhoKeepsTappingPlaysAgainWithinFiveSeconds) {
  Pass(bannerSeconds);
  game.board.currentScore = 500;
  game.now.shamoCollectedDuringGame = 20;
  player.shamanRank = 3;
  player.currentXP = 29;  // a new rank, with its chest
  Overflow(0);
  double begin = driver.Elapsed();
  // The driver throws when it can't tap something. Here that only means "not yet", so it becomes
  // false and the loop tries the next choice.
  auto answers = [&](const char* where) {
    try {
      driver.Do(std::string("tap ") + where);
      return true;
    } catch (const std::runtime_error&) {
      return false;
    }
  };
  // Replay is tried first, then a continue button, then a plain tap on the screen, as an impatient
  // player would. The loop gives up after 10 seconds, so that a missing button fails the test
  // instead of hanging it.
  while (!answers("btnReplay") && driver.Elapsed() < begin + 10) {
    if (!answers("btnContinue")) answers("540 960");
    Pass(.15);
  }
  EXPECT_LE(driver.Elapsed() - begin, 5);
  EXPECT_EQ(The<World>().clock.scale, 1);
}

struct TimedFlow : Flow {
  TimedFlow() : Flow(GameModeEnum::TimeBased) {}
};

TEST_F(TimedFlow, TheClockStandsStillDuringAPauseAndItsEndBringsTheResults) {
  Pass(.4);
  Back();  // before it has started
  Pass(bannerSeconds);
  Back();
  auto& clock = Part<GameEngineTimeBased>();
  EXPECT_TRUE(clock.Runs());
  Pass(1);
  Tap("btnPause");
  EXPECT_FALSE(clock.Runs());
  Tap("btnContinue");
  EXPECT_TRUE(clock.Runs());
  EXPECT_FALSE(game.board.levelOver);
  // Takes far more than is left, so the time runs out at once and the results must follow without
  // another move.
  clock.AddTime(-200);
  Pass(resultsSeconds);
  EXPECT_TRUE(Shows<PanelGameOver>());
}

TEST_F(TimedFlow, TipsStopTheClockUntilTheyAreClosed) {
  The<LevelManager>().ShowTutorialThirdStep();
  Pass(bannerSeconds);
  auto& clock = Part<GameEngineTimeBased>();
  EXPECT_FALSE(clock.Runs());
  // The tip takes this key for itself. If it went on to the game, the pause menu would open and
  // the clock would stay stopped.
  Back();
  EXPECT_FALSE(Shows<PauseMenu>());
  Pass(bannerSeconds);  // the banner has waited, too
  EXPECT_TRUE(clock.Runs());
}

}  // namespace
}  // namespace tumbro
