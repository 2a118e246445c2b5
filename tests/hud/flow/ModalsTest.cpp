// Panels that the endless game doesn't show by itself: of a challenge, of more time, and short results.
#include "engine/GameNews.h"
#include "engine/outside/GUIManager.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "hud/GameScreen.h"
#include "hud/display/BoardAlarm.h"
#include "hud/flow/ExtraTimeProposal.h"
#include "hud/flow/GameModals.h"
#include "hud/flow/LevelEnd.h"
#include "hud/flow/UpSellDecisionMaker.h"
#include "persistence/IOManager.h"
#include "platform/scene/Scenes.h"
#include "platform/sound/Sounds.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/sound/SoundTrigger.h"
#include "videos/AdsRequestHelper.h"
#include "videos/FilmDriver.h"

namespace tumbro {
namespace {

using Trouble = FilmNetwork::Trouble;

// The helpers that change something let a second pass before they return, so the next line of a
// test already meets the panel or scene it asked for. PartOf only reads and costs no time.
struct Modals : GameScreen {
  using GameScreen::GameScreen;

  void Tap(const char* name) {
    driver.Do(std::string("tap ") + name);
    Pass(1);
  }
  void Open(const char* panel) {
    UILoader::Instance().Open(panel);
    Pass(1);
  }
  // The parent is needed because the label "score" stands under both "them" and "me", and a search
  // by the child's name alone couldn't tell the two apart.
  std::string PartOf(const char* parent, const char* child) {
    return Named(parent).Child(child)->Get<Label>()->ShownText();
  }
  // The data goes into game.next before the scene is loaded, so that the new game finds it when it
  // begins.
  void Challenge(int32_t scoreToBeat) {
    game.next.currentChallengeData = {.scoreToBeat = scoreToBeat, .opponentId = "5fd2", .opponentName = "Mira Moss"};
    driver.Do("call Scenes.Load(LevelCommonScene)");
    Pass(1);
  }
};

// A scoreToBeat of -1 means that the opponent hasn't played yet: the panel then shows "?" instead
// of a number, and the end speaks of waiting instead of winning.
TEST_F(Modals, AChallengeBeginsWithATapAndEndsWithBothScores) {
  struct Case {
    int32_t theirs, mine;
    const char *shown, *message, *again, *opponent;
  };
  int begun = 0;
  // Adding the bool counts only games that begin as a challenge; an ordinary beginning adds 0.
  The<GameNews>().gameBegun.Add([&](GameModeEnum, bool challenge) { begun += challenge; });
  for (const Case& each :
       {Case{1500, 1600, "1,500", "You won this round!", "Rematch with Mira", "Mira Moss"},
        Case{-1, 1600, "?", "Now it's their turn!\nThey will play and try to beat your score", "New Auto-match", ""}}) {
    begun = 0;
    Challenge(each.theirs);
    // These extra seconds show that a challenge doesn't start by itself; only the tap on btnPlay
    // lets the board run.
    Pass(3);
    EXPECT_FALSE(game.gameCanRun);
    EXPECT_EQ(begun, 0);
    EXPECT_EQ(PartOf("them", "score"), each.shown);
    Tap("btnPlay");
    EXPECT_EQ(begun, 1);
    EXPECT_TRUE(game.gameCanRun);

    game.board.currentScore = each.mine;
    Tap("btnPause");
    Tap("btnRestart");
    Tap("btnConfirmButton");
    Pass(1);
    EXPECT_EQ(PartOf("me", "score"), "1,600");
    EXPECT_EQ(TextOf("txtGameOverMessage"), each.message);
    EXPECT_EQ(PartOf("btnReplay", "label"), each.again);
    Tap("btnReplay");
    Pass(1);
    EXPECT_EQ(The<Scenes>().Active(), "LevelCommonScene");
    // Both buttons lead to another challenge. A rematch keeps the opponent's name, an auto-match
    // has an empty one. The assertion guards the access through the optional below.
    ASSERT_TRUE(game.next.currentChallengeData);
    EXPECT_EQ(game.next.currentChallengeData->opponentName, each.opponent);
  }
}

// The end is asked for twice in a row, but only one modal may stand there and the experience may
// grow by 3 once, not by 6.
TEST_F(Modals, ShortResultsPayAGameOnce) {
  Pass(5);
  game.board.currentScore = 5000;
  game.board.currentLevel = 3;
  int32_t xp = player.currentXP;
  // Checked beforehand, so that the missing file at the end proves that the results removed it.
  ASSERT_TRUE(The<IOManager>().isThereGameInProgressFile());
  for (int i = 0; i < 2; ++i) The<LevelEnd>().ShowGameOverModal();
  Pass(1);
  EXPECT_EQ(The<World>().FindComponents<GameOverModal>().size(), 1u);
  EXPECT_EQ(The<IOManager>().GetUserPref()->currentXP, xp + 3);
  EXPECT_EQ(player.userHighScore, 5000);
  EXPECT_FALSE(The<IOManager>().isThereGameInProgressFile());
  driver.Do("key back");
  EXPECT_EQ(game.next.currentSceneCommand->command, SceneCommandEnum::LoadHomeScene);
}

struct TimedModals : Modals {
  TimedModals() : Modals(GameModeEnum::TimeBased) {
    The<FilmNetwork>().shareWithoutFilm = 0;
    The<AdsRequestHelper>().Init([] {});
    Pass(5);
  }
  // The driver's answer is turned into text and parsed again. If it isn't a number, std::stof
  // throws and the test fails instead of comparing nonsense.
  float Time() { return std::stof(driver.Do("get Main:GameEngineTimeBased.timeCounter").dump()); }
};

// About eleven seconds pass between the opening of the panel and the end of the film, yet the
// counter stays within a tenth of its old value. The 15 seconds are added when the player goes on,
// not when the film ends.
TEST_F(TimedModals, AFilmBringsMoreTimeAndTheClockWaitsForIt) {
  float before = Time();
  Open("hud/CanvasContinueMoreTime");
  Tap("BtnWatchAnAd");
  Pass(9);
  EXPECT_NEAR(Time(), before, .1f);
  // Sent to the driver directly, because Tap would let a second pass, and a clock that runs again
  // could leave the tolerance of .1 in that time.
  driver.Do("tap btnPlayOn");
  EXPECT_NEAR(Time(), before + 15, .1f);
  Pass(1.5);
  EXPECT_TRUE(game.gameCanRun);

  // When the film can't be displayed, the button for it disappears and the player is left with
  // ending the game.
  The<FilmNetwork>().trouble = Trouble::DisplayFailure;
  Open("hud/CanvasContinueMoreTime");
  Tap("BtnWatchAnAd");
  EXPECT_FALSE(The<World>().Find("BtnWatchAnAd"));
  Tap("btnEndGame");
  EXPECT_TRUE(game.gameOverActive);
}

// The same wait is made twice with only the clock's scale changed. While the game runs, the failed
// request leaves the lowered music at .5; when the scale is 0, it sets the scale to 1 and the
// volume back to 1.
TEST_F(Modals, AVideoThatCantBeLoadedWakesOnlyAGameThatStandsStill) {
  constexpr double untilAsked = 10;  // again
  The<FilmNetwork>().trouble = Trouble::NoFill;
  The<AdsRequestHelper>().Init([] {});
  Pass(4);
  The<SoundTrigger>().TurnMusicVolumeDown();
  Pass(untilAsked);
  EXPECT_EQ(The<Sounds>().MusicVolume(), .5f);
  The<World>().clock.scale = 0;
  Pass(untilAsked);
  EXPECT_EQ(The<World>().clock.scale, 1);
  EXPECT_EQ(The<Sounds>().MusicVolume(), 1);
}

TEST_F(Modals, TheEarlierGiftRemembersWhatItOwes) {
  player.dR_LastRewardDate = {};
  EXPECT_EQ(UpSellDecisionMaker::DailyRewardAvailable(), "Available");
  player.dR_LastRewardDate = DateTime::Now().AddSeconds(-23 * 3600);
  // The gift comes again after 24 hours, so 23 hours after the last one a single hour is left.
  EXPECT_EQ(UpSellDecisionMaker::DailyRewardAvailable(), "1h 0m");
  // The argument is what is given when nothing is owed. As long as dR_ChargerGiven is false the
  // charger comes instead of it.
  EXPECT_EQ(UpSellDecisionMaker::checkIfAllBoostersGiven("Gems"), "Charger");
  player.dR_ChargerGiven = true;
  EXPECT_EQ(UpSellDecisionMaker::checkIfAllBoostersGiven("Gems"), "Gems");
}

TEST_F(Modals, OnlyBricksInDangerAreMarked) {
  Pass(4);
  int32_t first = game.board.brickFeatures.begin()->brickId;
  // Sets the marks from the current list, runs one frame so that the change reaches the tree, and
  // counts the bricks that have a mark, not the marks themselves.
  auto marks = [&] {
    Part<BoardAlarm>().SetDangerZoneAnimation();
    driver.Do("frames 1");
    size_t count = 0;
    for (auto& brick : Named("Bricks").Children()) count += brick->Child("DangerBrick") != nullptr;
    return count;
  };
  game.now.dangerZoneList = {first};
  EXPECT_EQ(marks(), 1u);
  // The second call with an unchanged list must leave the mark in place, not switch it off.
  EXPECT_EQ(marks(), 1u);
  game.now.dangerZoneList.clear();
  EXPECT_EQ(marks(), 0u);
}

}  // namespace
}  // namespace tumbro
