/*
 * Drives the reporter, straight or through the game's news and managers, and compares the text
 * that the listening fixture wrote down. Heard() empties that text, so each comparison covers just
 * what was told since the one before. Much of the behaviour depends on state: a report can fall
 * silent the second time, values are reset once told, and a game's counts live on through a
 * restart in the same folder.
 */
#include "analytics/HeardReports.h"
#include "engine/GameNews.h"
#include "engine/boosters/BoosterManager.h"
#include "engine/rules/Board.h"
#include "engine/rules/RevivalObject.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

using Reports = DORevora;

struct DORevoraTest : ReportsTest {
  // Looked up at each call, because Start() replaces the services and a kept reference would point
  // into the old ones.
  DORevora& Game() { return The<DORevora>(); }
  UserPref& Player() { return The<PlayerRecords>().userPref; }
};

TEST_F(DORevoraTest, TellsWhatItIsAsked) {
  using Placement = Reports::VideoAdsPlacement;
  using Action = Reports::VideoAdsAction;
  struct Case {
    std::function<void(DORevora&)> call;
    const char* heard;
  };
  // All cases run in one game, in this order. Values are tidied on the way: a gem count of -50 is
  // told as 50, "shaman" as SHAMAN and "Great Hut" as Great_Hut.
  const Case cases[] = {
      {[](auto& game) { game.LogVideoAds(Placement::MAIN_SCREEN, Action::REQUEST, "films", "SUCCESS", 2); }, ""},
      {[](auto& game) { game.LogVideoAds(Placement::NONE, Action::CLOSE); }, "video_ads action=CLOSE; "},
      {[](auto& game) { game.LogVideoAds(Placement::VIDEO_IN_GAME_6, Action::REWARDED, "films", {}, 2); },
       "video_ads action=REWARDED network=films placement=VIDEO_IN_GAME_6 multiplier:2; "},
      {[](auto& game) {
         // The -1 and both NONE values leave nothing to tell, so no field appears for them.
         game.LogRate("OPEN", "heart", -1, Reports::RatePopupResult::NONE, 1, Reports::RatePopupCloseType::NONE);
       },
       "rate_popup step=OPEN type=heart type_str=heart version_id:1; "},
      {[](auto& game) { game.LogGemsSub(GemSinkSources::Mask, -50); },
       "gems action=Mask count=50 type=sub type_str=sub; "},
      {[](auto& game) { game.LogGemsSub(GemSinkSources::Booster, Reports::BoosterType::SMASHER, 0); },
       "gems action=SMASHER count=0 type=sub type_str=sub; "},
      {[](auto& game) { game.LogThemeSelected(Reports::ThemeSelectionButton::HOME, "shaman"); },
       "theme source=HOME step=SELECT type=SHAMAN type_str=SHAMAN; "},
      {[](auto& game) { game.LogSkinSelected(3); }, ""},  // there is none
      {[](auto&) {
         Grant({{RewardKind::Gem, 5, GemEarnedSources::Puzzle}});
       },
       ""},
      {[](auto&) { The<GameLog>().LogCollectShamo(1, "Great Hut", 2, 3, 4, 5); },
       "building step=COLLECT building=Great_Hut tribe:1 building_level:2 shamo:3 gem:4 wisdom_point:5; "},
      {[](auto& game) {
         game.LogAdDebug({.event = "fail", .isInterstitial = true, .error = "no way", .tryCount = 2, .duration = .5f});
       },
       "ad_debug step=fail duration=0.5 error=no way try:2 inter:1; "},
      {[](auto& game) {
         game.LogVideoBlockChance(1, 0, 1, 2);
         game.LogVideoBlockChance(1, 0, 1, 2);  // too soon
       },
       "video_block step=CHANCE score=0 cond1:1 cond2:0 cond3:1 cond4:2 best_score:0 best_score_winter:0 gems_got:0; "},
      {[](auto&) {
         The<GameLog>().LogTribe({{"step", "X"}}, {{"gem", 1}, {"tribe", 2}}, true);
       },
       "building step=X gem:1 tribe:2; "},
  };
  for (const Case& each : cases) {
    each.call(Game());
    EXPECT_EQ(Heard(), each.heard);
  }
  // The tribe given to LogTribe also becomes a property of the player; the gem count doesn't.
  EXPECT_TRUE(events->players.ends_with("; tribe:2;")) << events->players;
}

TEST_F(DORevoraTest, TheFullPiggyBankIsTold) {
  Player().piggyBankAmount = 451;
  // The amount is read as already holding the addition: it is told as 451, not 453.
  Game().LogPiggyBankAdd(2, Reports::PiggyBankSource::VIDEO_BLOCK);
  EXPECT_EQ(
      Heard(),
      "piggy_bank action=STORE count=2 source=VIDEO_BLOCK; piggy_bank action=SHOW placement=HOME piggy_count:451; ");
  Player().piggyBankAmount = 465;
  Game().LogPiggyBankAdd(5, Reports::PiggyBankSource::GAMEOVER);
  EXPECT_EQ(Heard(), "piggy_bank action=STORE count=5 source=GAMEOVER; ");
}

TEST_F(DORevoraTest, AGameThatGoesOnAnotherDayIsCountedOn) {
  Game().SetPlayButtonLocation(Reports::PlayButtonLocation::HOME);
  The<GameNews>().gameBegun.Raise(GameModeEnum::Normal, false);
  EXPECT_EQ(Heard(), "game_start is_challenge=False source=HOME skin=CLASSIC theme=CLASSIC; ");
  The<BoardLock>().Begin(The<World>().Scene());
  // Only time under the board lock counts as play. These 12 frames of .25 seconds make 3, the 40
  // after End() add nothing, and 8 more after the restart make the 5 that game_end tells.
  Frames(12);
  The<BoardLock>().End();
  Frames(40);
  Game().UseBooster(BoosterName::CleanBoard);
  Player().gems = 60;
  EXPECT_TRUE(The<BoosterManager>().BuyBooster(BoosterName::CleanColor, 2, 60));
  RevivalObject price;
  price.revivalOfferPriceType = RevivalPriceType::IAP;
  price.revivalIAPPrice = 50;
  Game().LogRevival(false, price);
  Game().LogRevival(true, price);
  Heard();
  // The refusal isn't counted: one refusal and two acceptances give times:2.
  Game().LogRevival(true, price);
  EXPECT_TRUE(Heard().starts_with("revival revival=yes price=50gems plan_price=free score=0 times:2 "));
  // The game must be put away before Start(), which destroys the services; the new ones know only
  // what the folder holds.
  The<World>().Pause(true);
  The<Preferences>().Save();
  Start();

  The<BoardLock>().Begin(The<World>().Scene());
  Frames(8);
  Heard();
  Game().LogGameEnd(Reports::GameEndReason::EXIT, 7);
  // Names that aren't in the map read as 0 through operator[]. The text lists the used_ counts
  // first and then the exchange_ counts, both in the order of BoosterKinds::All().
  std::map<std::string, int> counts{{"used_smasher", 1}, {"exchange_collector", 2}};  // of the others none
  std::string boosters;
  for (std::string counted : {"used_", "exchange_"}) {
    for (const BoosterKind& kind : BoosterKinds::All()) {
      std::string name = counted + kind.tag;
      boosters += name + "_count=" + std::to_string(counts[name]) + ' ';
    }
  }
  EXPECT_EQ(Heard(), "game_end end_type=EXIT duration=5 score=7 source=HOME " + boosters +
                         "skin=CLASSIC theme=CLASSIC shamo_collected_from_game=0 revival_times:2 has_interstitial:0 "
                         "ig_level:1; ");
}

TEST_F(DORevoraTest, APauseTellsTheBricksSinceTheLast) {
  // The report tells 8, which is neither the number of bricks, 3, nor the sum of the ids, 20, nor
  // the last id. After a pause it starts again from 0.
  for (int32_t id : {8, 5, 7}) The<GameNews>().brickCleared.Raise(id);
  The<World>().Pause(true);
  The<World>().Pause(false);
  The<World>().Pause(true);
  EXPECT_EQ(Heard(), "app_end duration=0 bricks:8; app_start; app_end duration=0 bricks:0; ");
}

TEST_F(DORevoraTest, AnActivityLevelIsToldOnce) {
  Game().SetActivityLevelPlayingValues(3, 4, Reports::LevelPlayingSource::PuzzleGame);
  Game().LogActivityLevelPlaying();
  Game().LogActivityLevelPlaying();
  EXPECT_EQ(Heard(), "level_playing puzzle_id=3 level_id=4 source=PuzzleGame; ");
  // The level's values outlive the playing report because the end report needs them. That one
  // resets them, so a second end tells -1 for the ids and 0 for the added steps.
  Game().levelEndAdd5Step1 = 2;
  Game().LogActivityLevelEnd(1, 9);
  Game().LogActivityLevelEnd(1, 9);
  EXPECT_EQ(Heard(),
            "level_end puzzle_id=3 level_id=4 Add5Step1=2 Add5Step2=0 result=1 LeftStep=9; "
            "level_end puzzle_id=-1 level_id=-1 Add5Step1=0 Add5Step2=0 result=1 LeftStep=9; ");
}

TEST_F(DORevoraTest, ADebugReportKnowsWhoAsked) {
  Game().ReportDebug("test", "here");
  // The stack begins in the test program itself, so the program has to be built under this name.
  // What follows the bracket isn't compared.
  EXPECT_TRUE(Heard().starts_with("debug type=test type_str=test from=here stacktrace=test-analytics("));
}

TEST_F(DORevoraTest, ThePlayersPropertiesFollowEachSave) {
  events->players = "";
  Player().gems = 12;
  Player().baseCoefficient = 3;
  The<IOManager>().SaveUserPref(Player(), false);
  EXPECT_TRUE(events->players.starts_with(" gems=12 high_score=0 abtest1=-10003 abtest2=0 charger_count="))
      << events->players;
  Game().LogATTStatus(ATTStatus::Denied, "");
  events->players = "";
  Game().LogATTStatus(ATTStatus::Denied, "");
  EXPECT_EQ(events->players, "") << "only news";
}

}  // namespace
}  // namespace tumbro
