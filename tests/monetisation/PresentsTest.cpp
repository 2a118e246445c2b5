// Presents on the board, and the piggy bank that gets those which nobody takes.
#include "engine/GameNews.h"
#include "engine/outside/CanvasManager.h"
#include "engine/outside/PresentUtility.h"
#include "engine/turn/ScoreManager.h"
#include "hud/GameScreen.h"
#include "hud/flow/OfferManager.h"
#include "hud/flow/UpSellDecisionMaker.h"
#include "monetisation/presents/DialogPiggyBank.h"
#include "monetisation/presents/PiggyBank.h"
#include "monetisation/presents/PresentBricks.h"
#include "monetisation/presents/PresentOffer.h"
#include "monetisation/presents/PresentPopupPanel.h"
#include "monetisation/presents/PresentPrizes.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Random.h"
#include "platform/scene/Look.h"
#include "videos/AdsRequestHelper.h"
#include "videos/FilmDriver.h"
#include "videos/FilmHouse.h"

namespace tumbro {
namespace {

// The source is part of the reward, so that results can be compared as a whole with what a test
// put in.
constexpr Reward Gems(int32_t amount) {
  return {RewardKind::Gem, amount, GemEarnedSources::PresentBlock};
}
constexpr Reward smasher = {RewardKind::Smasher, 1, GemEarnedSources::PresentBlock};

TEST(Presents, EachPrizeHasItsShare) {
  // The neighbours on both sides of a bound are tried: 0 to 11,641 are the 11,642 numbers of the
  // first prize, and index 13 begins at 934,808 and reaches to 999,999.
  for (auto [n, index] : {std::pair{0, 0}, {11'641, 0}, {11'642, 1}, {934'807, 12}, {934'808, 13}, {999'999, 13}}) {
    EXPECT_EQ(determineRandomSpecialRewardIndex(n), index) << n;
  }
}

// The sum of a day stays below 50: after 45 at most 4 more are given, after 30 at most 19. A
// present that fits, such as 15 after 10, is left as it is; a smasher that doesn't fit turns into
// gems.
TEST(Presents, ADayStaysBelowItsLimit) {
  Services services;
  Random random(1);
  EXPECT_EQ(adjustPresentObject(Gems(15), 10, random), Gems(15));
  for (auto [collected, most] : {std::pair{45, 4}, {30, 19}}) {
    // The amount is drawn at random, so many draws look for one outside the bounds. The fixed seed
    // makes them the same in each run.
    for (int i = 0; i < 200; ++i) {
      Reward adjusted = adjustPresentObject(smasher, collected, random);
      EXPECT_EQ(adjusted.kind, RewardKind::Gem);
      EXPECT_GE(adjusted.amount, 1);
      EXPECT_LE(adjusted.amount, most);
    }
  }
}

struct PresentGame : GameScreen {
  PiggyBank& bank = The<PiggyBank>();
  // A reference into the running game: setting or resetting it changes what the game itself
  // believes to be waiting.
  std::optional<Reward>& pending = game.now.currentPresentObject;

  explicit PresentGame(FilmNetwork::Trouble trouble = FilmNetwork::Trouble::None) {
    The<FilmNetwork>().shareWithoutFilm = 0;
    // Set before Init, so that requests made from there on already meet this trouble.
    The<FilmNetwork>().trouble = trouble;
    The<AdsRequestHelper>().Init([] {});
    Pass(4);
  }
  // As if its brick had just gone.
  void Clear(const Reward& present) {
    // The present must be in place before the score manager is told, since the call itself passes
    // only a 0. After 3.1 seconds the panel stands and its countdown shows 19.
    pending = present;
    The<ScoreManager>().SetEarnedPresentBlock(0);
    Pass(3.1);
  }
};

TEST_F(PresentGame, PresentsComeOnlyWhenTheyMay) {
  struct Case {
    int32_t score, collected;
    double seconds;
    bool waits, comes;
    int daysAgo = 0;  // was that collected
  };
  // A present needs a score above 100, at most 45 gems collected on the same day, 120 seconds
  // since the last video and no other present waiting. The 50 gems of the second case were
  // collected the day before and no longer count.
  const Case cases[] = {{101, 45, 120, false, true},  {101, 50, 120, false, true, 1}, {100, 0, 120, false, false},
                        {101, 46, 120, false, false}, {101, 0, 119, false, false},    {101, 0, 120, true, false}};
  for (const Case& each : cases) {
    game.board.currentScore = each.score;
    player.amountLastRewardDay_PiggyBank = each.collected;
    player.lastRewardDay_PiggyBank = DateTime::Now().AddSeconds(-86400. * each.daysAgo);
    game.now.lastRewardAdWatchedTime_PiggyBank = The<WallClock>().Now() - std::chrono::seconds(int(each.seconds));
    pending.reset();
    if (each.waits) pending = Gems(5);
    EXPECT_EQ(The<PresentUtility>().IsEligibleToCreatePresentBlock_v3(), each.comes)
        << each.score << ' ' << each.collected << ' ' << each.seconds;
  }
}

TEST_F(PresentGame, AVideoGetsIt) {
  int32_t gems = player.gems;
  Clear(Gems(12));
  EXPECT_EQ(TextOf("seconds"), "19");
  driver.Do("tap btnWatch");
  Pass(9);
  EXPECT_EQ(player.gems, gems + 12);
  // The gems count for the limit of the day as well, while the piggy bank gets nothing from a
  // present that was taken.
  EXPECT_EQ(player.amountLastRewardDay_PiggyBank, 12);
  EXPECT_EQ(player.piggyBankAmount, 0);
  EXPECT_FALSE(pending);
}

TEST_F(PresentGame, APopupOffersItBeforeItsPanelDoes) {
  // The service is known by its base class, but popupFirst belongs to the derived one, hence the
  // cast.
  static_cast<PresentBricks&>(The<PresentUtility>()).popupFirst = true;
  int32_t gems = player.gems;
  Clear(Gems(12));
  ASSERT_TRUE(The<World>().FindComponent<PresentPopupPanel>());
  // Closing the popup doesn't give the present up: it moves to the panel, whose countdown begins
  // only then.
  driver.Do("key back");
  Pass(4);
  EXPECT_EQ(TextOf("seconds"), "19") << "it waits in its panel";
  // Frees the place of the waiting present, so that the next one begins from a clean state.
  The<PiggyBank>().AddPresentToPiggyBank();

  Clear(Gems(7));
  driver.Do("tap button/btnWatch");
  Pass(9);
  EXPECT_EQ(player.gems, gems + 7);
  EXPECT_FALSE(pending);
  EXPECT_FALSE(The<World>().FindComponent<PresentPopupPanel>());
}

struct PresentGameWithoutVideos : PresentGame {
  PresentGameWithoutVideos() : PresentGame(FilmNetwork::Trouble::NoFill) {}
};

// A tap without a film must not be remembered for ever. The present falls into the piggy bank
// while the player waits, and when films can be had again none may open by itself, as there is
// nothing left to pay for. The next present starts without the old message and works as usual.
TEST_F(PresentGameWithoutVideos, AVideoThatNeverCameIsForgottenWithItsPresent) {
  int32_t gems = player.gems;
  Clear(Gems(12));
  driver.Do("tap btnWatch");
  EXPECT_TRUE(Named("btnWatch").Child("message")->ActiveInTree()) << "he waits, and is told so";
  Pass(20);
  EXPECT_EQ(player.piggyBankAmount, 12);
  The<FilmNetwork>().trouble = FilmNetwork::Trouble::None;
  // Long enough for the request to be repeated now that there are films.
  Pass(65);
  EXPECT_FALSE(The<World>().FindComponent<FilmHouse>());
  Clear(Gems(3));
  EXPECT_FALSE(Named("btnWatch").Child("message")->ActiveInTree());
  driver.Do("tap btnWatch");
  Pass(9);
  EXPECT_EQ(player.gems, gems + 3);
}

TEST_F(PresentGame, WhatIsLetGoFallsIntoThePiggyBank) {
  struct Case {
    int32_t before;
    Reward present;
    int32_t after;
    bool glows;
  };
  // A smasher is worth 40 gems here, so 100 becomes 140. With 590 and 15 the sum would be 605, but
  // the bank holds no more than 600. It glows at 452 and not yet at 140.
  const Case cases[] = {
      {0, Gems(12), 12, false}, {440, Gems(12), 452, true}, {100, smasher, 140, false}, {590, Gems(15), 600, true}};
  for (const Case& each : cases) {
    player.piggyBankAmount = each.before;
    // Cleared in each round, as an end date left by a glowing case would change the answer for the
    // next one.
    player.piggyBankOfferEndDate = {};
    Clear(each.present);
    Pass(20);
    EXPECT_EQ(player.piggyBankAmount, each.after);
    EXPECT_EQ(bank.IsPiggyOfferActive(), each.glows);
    EXPECT_FALSE(pending);
    Pass(6);
  }
  Clear(Gems(12));  // it is full
  Pass(20);
  EXPECT_EQ(player.piggyBankAmount, 600);
  // A present that a full bank can't take stays pending, and as long as one is pending no new
  // present brick may come.
  EXPECT_TRUE(pending);  // and no other comes
}

TEST_F(PresentGame, ItRestsInTheDarkUnderADialogAndGoesOnAfterwards) {
  // Starts from a fresh Look and lets the panel apply its own tint to it, so the value is what the
  // panel hands down to its children.
  auto light = [] {
    Look look;
    The<World>().FindComponent<PresentOffer>()->Inherit(look);
    return look.tint.r;
  };
  Clear(Gems(12));
  EXPECT_EQ(light(), 1);
  driver.Do("tap btnPause");
  Pass(1);
  std::string left = TextOf("seconds");
  Pass(2);
  EXPECT_LT(light(), .6f);
  // Two seconds pass under the dialog and the countdown doesn't move.
  EXPECT_EQ(TextOf("seconds"), left);
  driver.Do("key back");
  Pass(2);
  EXPECT_EQ(light(), 1);
  // The texts are compared as strings, which agrees with the order of the numbers because both
  // still have two digits.
  EXPECT_LT(TextOf("seconds"), left);
}

TEST_F(PresentGame, AGameThatEndsLetsItGo) {
  Clear(Gems(12));
  // The present goes into the bank during the event itself; no time passes before the check.
  The<GameNews>().gameEnded.Raise({GameEnd::Reason::GameOver, game.board.gameMode, 0});
  EXPECT_EQ(player.piggyBankAmount, 12);
  EXPECT_FALSE(pending);

  // In this mode the way out leads through the pause dialog and the tutorial. The bank then holds
  // 12 from before and 12 more.
  game.board.gameMode = GameModeEnum::TimeBased;  // the tutorial ends such a game, too
  Clear(Gems(12));
  for (const char* button : {"btnPause", "btnTutorial", "btnConfirmButton"}) {
    driver.Do(std::string("tap ") + button);
    Pass(1);
  }
  EXPECT_EQ(player.piggyBankAmount, 24);
}

// The saved game still contains the present when the level is already over. Whoever pays it out,
// to the player or to the bank, must also take it out of the file, or loading the game would bring
// it back to be paid again.
TEST_F(PresentGame, WhatIsPaidWhileTheMonsterEatsDoesntComeBack) {
  for (bool taken : {true, false}) {
    Clear(Gems(12));
    The<IOManager>().SaveGameProgress();
    ASSERT_TRUE(The<IOManager>().LoadGameInProgress()->presentObject);
    game.board.levelOver = LevelOver::ByOverflow;
    // Both branches must have the same type, so the result of the bank's call is cast to void.
    taken ? The<ScoreManager>().SetEarnedPresentBlockFrom_PanelOrPopup(*pending, "panel")
          : void(bank.AddPresentToPiggyBank());
    EXPECT_FALSE(The<IOManager>().LoadGameInProgress()->presentObject) << taken;
    // Reset before the next round, which saves a game that is still running.
    game.board.levelOver.reset();
  }
}

TEST_F(PresentGame, OldGemsGoWhenTheirTimeIsOverNewOnesStay) {
  player.piggyBankAmount = 525;
  bank.ManagePiggyBankOffer();
  DateTime end = player.piggyBankOfferEndDate;
  EXPECT_NEAR(Seconds(end - DateTime::Now()), 120 * 3600, 1);
  EXPECT_EQ(bank.CalculateExtraRatio(), 75);
  // The offer is over by one second when the new gems arrive. The old 525 are dropped first and
  // the 7 added afterwards, which leaves 7, neither 532 nor 0. The end date and the prompt state
  // start anew with them.
  player.piggyBankOfferEndDate = DateTime::Now().AddSeconds(-1);
  player.piggyPopupPromptState = 3;
  pending = Gems(7);
  bank.AddPresentToPiggyBank();
  EXPECT_EQ(player.piggyBankAmount, 7);
  EXPECT_TRUE(player.piggyBankOfferEndDate.IsMinimum());
  EXPECT_EQ(player.piggyPopupPromptState, 0);
}

struct SellingShop final : OfferManager {
  bool IsForSale() const override { return true; }
};

// A true answer means that the dialog has been ordered, not that it is open. It waits until no
// other dialog is open and no finger is down, and it is dropped when the scene changes. Because it
// wasn't seen that time, it may be ordered again; after it has been seen, the answer is false.
TEST_F(PresentGame, ThatItGlowsIsToldWhenNobodyIsBusy) {
  UpSellDecisionMaker tells;
  auto told = [] { return The<World>().FindComponent<DialogPiggyBank>() != nullptr; };
  player.piggyBankAmount = 450;
  bank.ManagePiggyBankOffer();
  EXPECT_FALSE(tells.DecideToShowPiggyPopup_OnHomeScreen()) << "its gems can't be had";
  Services::Current().Replace<OfferManager>(std::make_unique<SellingShop>());
  EXPECT_TRUE(tells.DecideToShowPiggyPopup_OnHomeScreen());
  driver.Do("call Scenes.Load(LevelCommonScene)");
  Pass(3);
  EXPECT_FALSE(told()) << "it doesn't follow anybody into a game";

  The<CanvasManager>().ShowBuyBoosterModal(BoosterName::CleanColor);
  EXPECT_TRUE(tells.DecideToShowPiggyPopup_OnHomeScreen());
  Pass(3);
  EXPECT_FALSE(told());
  driver.Do("key back");
  // The finger is put down right after the other dialog closes, so that the touch is now the only
  // thing in the way.
  driver.Do("press 540 1000");
  Pass(1);
  EXPECT_FALSE(told()) << "in the middle of a move";
  driver.Do("release");
  Pass(1);
  EXPECT_TRUE(told());
  EXPECT_FALSE(tells.DecideToShowPiggyPopup_OnHomeScreen());
}

}  // namespace
}  // namespace tumbro
