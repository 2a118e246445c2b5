/*
 * Checks which services hear of a game event and what the player's records count. Three further
 * fakes join the fixture's own and all write to the same text, so one comparison shows who heard
 * what and in which order: angle brackets mark the engine, a closing ";" the event service, and
 * bare names attribution or the phone. Some tests call GameLog directly, others raise the game's
 * news and read the saved records.
 */
#include "analytics/HeardReports.h"
#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/UserPref.h"

namespace tumbro {
namespace {

struct GameLogTest : ReportsTest {
  struct Adverts : Attribution {
    std::string& heard;
    explicit Adverts(std::string& heard) : heard(heard) {}
    void TrackEvent(const std::string& name, const std::string& token) override {
      EXPECT_EQ(token.size(), 6u);
      heard += name + ' ';
    }
  };
  struct Engine : EngineAnalytics {
    std::string& heard;
    explicit Engine(std::string& heard) : heard(heard) {}
    void CustomEvent(const std::string& name, const Properties& values) override {
      heard += '<' + name + Written(values) + "> ";
    }
  };
  struct Phone : MobileAnalytics {
    std::string& heard;
    explicit Phone(std::string& heard) : heard(heard) {}
    void LogEvent(const std::string& name) override { heard += name + ' '; }
  };
  struct Broken : EngineAnalytics {
    void CustomEvent(const std::string&, const Properties&) override { throw std::runtime_error("out of order"); }
  };

  // Both refer into the services that the base constructor made, so a test here mustn't call
  // Start(), which would destroy them under these references.
  GameLog& log = The<GameLog>();
  UserPref& player = The<PlayerRecords>().userPref;

  GameLogTest() {
    // The base has already run the start, so these fakes hear nothing of it.
    services->Replace<Attribution>(std::make_unique<Adverts>(heard));
    services->Replace<EngineAnalytics>(std::make_unique<Engine>(heard));
    services->Replace<MobileAnalytics>(std::make_unique<Phone>(heard));
  }
  void End(int32_t score) { The<GameNews>().gameEnded.Raise({GameEnd::Reason::GameOver, GameModeEnum::Normal, score}); }
};

TEST_F(GameLogTest, AScoreReachesOneBand) {
  struct Case {
    int32_t score;
    const char* band;
  };
  for (auto& [score, band] : {Case{1999, ""}, Case{2000, "af_Score2000 "}, Case{5000, "af_Score5000 "},
                              Case{10000, "af_Score10000 "}, Case{50000, "af_Score50000 "}}) {
    log.LogGamePlayEnd(false, score);
    // Looks without emptying; Heard() below clears the text for the next score. The highest band
    // reached is told alone: 5000 gives no af_Score2000.
    EXPECT_TRUE(heard.starts_with(std::string("af_GameEnd ") + band + "game_end ")) << heard;
    EXPECT_TRUE(Heard().ends_with("<GameEnd levelno=1 score:" + std::to_string(score) + "> "));
  }
}

TEST_F(GameLogTest, PhonesHearOnceTheyAreReady) {
  log.LogChangeSkin(0);
  log.LogChangeSkin(1);
  EXPECT_EQ(Heard(), "af_CatSkin ");
  log.FirebaseInit();
  log.LogChangeSkin(1);
  EXPECT_EQ(Heard(), "af_CatSkin af_catskin ");
  // Without the table of tokens the phone is silent too, though it was ready and heard the last
  // change.
  The<DeploymentSettings>().AttributionEvents.clear();
  log.LogChangeSkin(1);
  EXPECT_EQ(Heard(), "") << "without a token nobody hears";
}

TEST_F(GameLogTest, ARankIsTold) {
  for (auto& [rank, heardFirst] : {std::pair{1, "<Rank_1 GamesPlayed:0> levelup "},
                                   {10, "af_Rank10 <Rank_10 "},
                                   {2, "af_Rank02 <Rank_2 "},
                                   {11, "<Rank_11 "}}) {
    log.LogRankUp(rank);
    EXPECT_TRUE(heard.starts_with(heardFirst)) << heard;
    heard.clear();
  }
  log.LogRankUp(401);
  EXPECT_EQ(Heard(), "");
}

TEST_F(GameLogTest, OnlySomeDaysHaveARewardThatIsTold) {
  // The days sit on both sides of each change: 30 is told and 31 isn't, 60 isn't and 61 is, 79 is
  // and 80 isn't.
  for (int day : {1, 30, 31, 60, 61, 79, 80}) log.LogDailyReward(day, "Gem");
  EXPECT_EQ(Heard(),
            "<DailyRew_1 GamesPlayed:0 type=Gem> <DailyRew_30 GamesPlayed:0 type=Gem> "
            "<DailyRew_61 GamesPlayed:0 type=Gem> <DailyRew_79 GamesPlayed:0 type=Gem> ");
}

TEST_F(GameLogTest, CountsForWhoeverHasPlayedBefore) {
  player.count_TotalGameStart = 5;
  player.count_TotalGameEnd = 1;
  player.avg_Score = 1000;
  The<GameNews>().gameBegun.Raise(GameModeEnum::Normal, false);
  // One earlier end with an average of 1000 and a new score of 0 give (1000 * 1 + 0) / 2 = 500.
  End(0);
  The<GameNews>().gameBegun.Raise(GameModeEnum::TimeBased, false);
  The<GameData>().board.gameMode = GameModeEnum::Activity;
  // An activity isn't counted as a start: the 5 earlier ones and the two raised above make 7.
  The<GameNews>().gameBegun.Raise(GameModeEnum::Activity, false);
  log.LogHomeScreenLoad();
  player.lastTimeGameOpened = DateTime::Now();
  // The clock reads this member, so moving it on by 24 hours makes the second load one day later.
  now = now + std::chrono::hours(24);
  log.LogHomeScreenLoad();
  EXPECT_DOUBLE_EQ(The<GameData>().lastTimePlayedInDays, 1);
  log.LogMaskSelectionOpened("Home");

  UserPref saved = *The<IOManager>().GetUserPref();
  EXPECT_EQ(saved.count_TotalGameStart, 7);
  EXPECT_EQ(The<GameData>().gameNoOfSession, 1);
  EXPECT_EQ(saved.count_TotalGameEnd, 2);
  EXPECT_EQ(saved.avg_Score, 500);
  EXPECT_EQ(saved.count_HomeScreenLoad, 2);
  EXPECT_EQ(saved.firstGameOpen.ToMoment(), (now - std::chrono::hours(24)).ToMoment());
  EXPECT_EQ(saved.maskWindowShownCount, 1);
}

TEST_F(GameLogTest, ABrokenServiceStopsNobody) {
  services->Replace<EngineAnalytics>(std::make_unique<Broken>());
  log.LogMaskSelectionOpened("Home");
  log.LogGemShopOpened("Home");
  // The engine's service threw, yet the count, the source and the event report all still come.
  EXPECT_EQ(player.maskWindowShownCount, 1);
  EXPECT_EQ(The<GameData>().buyGemOpenedSource, "Home");
  EXPECT_EQ(Heard(), "shop source=Home theme=CLASSIC step=SHOW piggy_count:0; ");
}

}  // namespace
}  // namespace tumbro
