/*
 * Checks the season schedule and the battle pass under a clock that the tests set by hand. The
 * fixture runs the services over a scratch folder and moves the world on in small frames, which is
 * how a newly told time reaches the season. From there most tests put stars or a record into the
 * player's data and compare it with the stages of the road. Others turn the time manager directly,
 * or read a schedule from files that they write themselves.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/state/GameData.h"
#include "hud/display/shaman/Masks.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/records/LeftEvents.h"
#include "persistence/records/RewardKind.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Random.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/World.h"
#include "progression/Prepare.h"
#include "progression/season/BattlePassManager.h"

namespace tumbro {
namespace {

// The player's clock: nobody knows the time until a test tells it.
struct SetClock : WallClock {
  // A default Moment means that the time is unknown, and the clock counts as trusted only once it
  // holds something else.
  Moment now{};
  Moment Now() const override { return now; }
  bool Trusted() const override { return now != Moment(); }
};

struct SeasonTest : testing::Test {
  ScratchFolder folder;
  Services services;
  // The services own the clock and this pointer only borrows it. Members are initialised in the
  // order of their declaration, so services must stay above it.
  SetClock* clock = static_cast<SetClock*>(&services.Replace<WallClock>(std::make_unique<SetClock>()));

  SeasonTest() {
    // The folder is set before any records are loaded, so that the player's data comes from the
    // scratch folder.
    The<Folders>().data = folder.path;
    PrepareProgression();
    The<IOManager>().LoadPlayerRecords();
    The<TimeManager_>();
  }

  // No real time passes here. Each frame counts as a tenth of a second, so Wait(11) runs 110
  // frames, and a fraction is rounded up: 0.25 seconds give three frames.
  void Wait(double seconds) {
    for (int i = 0; i < seconds * 10; i++) The<World>().Frame(.1f);
  }
  // Changing the clock is not enough by itself, since the game learns of it while frames run. The
  // time told is noon, which matters where a test counts half days.
  void TellTime(int year, int month, int day) {
    clock->now = DateTime::Of(year, month, day, 12).ToMoment();
    Wait(11);
  }
};

TEST_F(SeasonTest, TheScheduleHasNoGapsAndEveryMaskOnce) {
  const auto& schedule = The<BattlePassSchedule_>();
  ASSERT_FALSE(schedule.items.empty());
  EXPECT_EQ(schedule.items.front().startTimeDT, DateTime::Of(2026, 1, 1));
  EXPECT_GE(schedule.items.back().endTimeDT, DateTime::Of(2031, 1, 1));
  std::set<int32_t> ids, masks;
  // Carries the end of the season before, so each start must meet it exactly. The first season is
  // compared with its own start.
  DateTime end = schedule.items.front().startTimeDT;
  for (const BattlePassScheduleItem& season : schedule.items) {
    EXPECT_EQ(season.startTimeDT, end) << season.id;
    end = season.endTimeDT;
    // The end itself belongs to the next season, so the last second before it must still find this
    // one, and the very same item, not a copy.
    EXPECT_EQ(schedule.At(end.AddSeconds(-1)), &season);
    EXPECT_TRUE(ids.insert(season.id).second) << season.id;
    EXPECT_LE(season.seasonMasks.size(), 2u) << season.id;
    for (const SeasonMaskInfo& mask : season.seasonMasks) {
      // The set spans all seasons, so a mask that comes back in a later season fails as well as
      // one listed twice in the same season.
      EXPECT_TRUE(masks.insert(mask.index).second) << mask.index;
      EXPECT_NE(MaskPicture(mask.index), MaskPicture(0)) << mask.index;
      int32_t cost = 0;
      EXPECT_EQ(schedule.GetPriceOfMaskAndItsSeasonId(mask.index, cost), season.id);
      EXPECT_EQ(cost, mask.cost);
    }
  }
  for (const BattlePassInfo_& road : schedule.roads) {
    for (const auto& stage : road.info) {
      EXPECT_TRUE(stage.starInNeed >= 1 && stage.starInNeed <= 15) << road.name;
      EXPECT_TRUE(1 <= stage.difficultyMin && stage.difficultyMin <= stage.difficultyMax && stage.difficultyMax <= 12);
      EXPECT_TRUE(1 <= stage.firstQuestDifficultyMin && stage.firstQuestDifficultyMin <= stage.firstQuestDifficultyMax);
      for (auto [kind, amount] : {std::pair{stage.rewardType, stage.numberOfReward},
                                  std::pair{stage.specialRewardType, stage.numberOfSpecialReward}}) {
        EXPECT_GT(amount, 0) << road.name;
        // For a mask the amount may be 1 or 2 at most, in step with the limit of two masks for a
        // season above.
        EXPECT_TRUE(kind != RewardKind::Mask || amount <= 2) << road.name;
      }
    }
  }

  // The fault is put into a copy, so the schedule in the services stays whole. One unfit reward
  // kind must be enough to make FindFault return a text; an empty one means that nothing was
  // found.
  BattlePassSchedule_ faulty = schedule;
  faulty.roads[1].info[3].specialRewardType = RewardKind::XP;
  EXPECT_NE(faulty.FindFault(), "");
}

TEST(SeasonTables, ASeasonMayHaveQuestsOfItsOwn) {
  Services services;
  ScratchFolder content;
  create_directories(content.path / "data");
  // This must come before the variable is set below, because the common quests are still found in
  // the ordinary content folder here.
  copy_file(Folders().content / "data/Quests.xml", content.path / "data/Quests.xml");
  // The destructor takes the variable back even when a read throws or an assertion leaves the test
  // early, so later tests do not look into a folder that is gone.
  struct Elsewhere {
    explicit Elsewhere(const std::filesystem::path& folder) { ::setenv("TUMBRO_CONTENT", folder.c_str(), 1); }
    ~Elsewhere() { ::unsetenv("TUMBRO_CONTENT"); }
  } elsewhere(content.path);
  auto read = [&](const std::string& seasons) {
    std::string tide;
    // One entry for each difficulty up to the hardest, and every target in them is 1, by which
    // quests from this file can be told apart later.
    for (int i = 0; i < QuestDefiner_::hardest; i++) {
      tide += R"(<Difficulty><Quest Type="Length" Value="4" Target="1"/><Quest Type="Combo" Target="1"/></Difficulty>)";
    }
    // The stream is a temporary, so the file is closed at the end of the statement and complete
    // before Init reads it. The same holds for the seasons.
    std::ofstream(content.path / "data/TideQuests.xml") << R"(<Quests SignText="txt_Shell">)" << tide << "</Quests>";
    std::ofstream(content.path / "data/Seasons.xml") << "<Seasons>\n"
                                                     << seasons << R"(<Road Name="shore"><Stage/></Road></Seasons>)";
    BattlePassSchedule_ schedule;
    schedule.Init();
    return schedule.items;
  };
  // The spaces around the second start are there on purpose and must not spoil the date. Month
  // comes first, so 4/1 is the first of April.
  auto seasons = read(R"(<Season Id="1" Start="1/1/2026 0:00:00" End="4/1/2026 0:00:00" Road="shore"/>
                         <Season Id="2" Start=" 4/1/2026 0:00:00 " End="7/1/2026 0:00:00" Road="shore" Quests="TideQuests"/>)");
  EXPECT_EQ(seasons[1].startTimeDT, DateTime::Of(2026, 4, 1));
  Random random(3);
  std::set<int32_t> targets;
  // One pack could hold a target of 1 by chance, so twenty are drawn, and the set must still have
  // a single member.
  for (int i = 0; i < 20; i++)
    targets.insert(seasons[1].questDefiner->GetQuestPack(12, true, random).items[0].threshold);
  EXPECT_EQ(targets, std::set<int32_t>{1});
  EXPECT_EQ(seasons[1].questDefiner->questLengthSymbolDescription, "txt_Shell");
  EXPECT_EQ(seasons[0].questDefiner->questLengthSymbolDescription, "txt_Quest_Length") << "the common ones";
  try {
    read(R"(<Season Id="3" Road="shore" Quests="TidyQuests"/>)");
    ADD_FAILURE() << "nobody has written them";
  } catch (const BadRecord& mistake) {
    // Quests that cannot be found must fail the reading, with the file, the line and the season
    // named.
    EXPECT_NE(std::string(mistake.what()).find("Seasons.xml:2: season 3"), std::string::npos) << mistake.what();
  }
}

TEST_F(SeasonTest, NothingRunsUntilTheTimeIsKnownHoweverLate) {
  BattlePassManager& season = The<BattlePassManager>();
  Wait(30);
  EXPECT_FALSE(season.IsThereAnyBattlePass());
  EXPECT_FALSE(season.GetRemainingTime());
  EXPECT_FALSE(season.IsSeasonFinished(1));
  int changes = 0;
  season.changed.Add([&] { ++changes; });
  TellTime(2026, 2, 10);
  EXPECT_EQ(season.GetId(), 1);
  EXPECT_EQ(season.GetLevel(), 0);
  EXPECT_GT(changes, 0);
  // From noon on 10 February to midnight before 1 April are 49.5 days. The tolerance of 100
  // seconds covers the 11 that TellTime lets pass.
  EXPECT_NEAR(*season.GetRemainingTime(), 49.5 * 86400, 100);
  EXPECT_EQ(season.IsSeasonFinished(1), false);
}

TEST_F(SeasonTest, StarsFillStagesWhoseRewardsArePaidAtOnce) {
  TellTime(2026, 2, 10);
  BattlePassManager& season = The<BattlePassManager>();
  const auto& road = season.Season()->info->info;
  std::vector<int32_t> completed;
  season.starEarned.Add([&](const StarEarned& earned) {
    if (earned.completed) completed.push_back(*earned.completed);
  });
  int32_t gems = Player().gems;
  // A single star fills stage 0, whose reward is in gems, and the slider then starts again at zero
  // against the need of stage 1.
  Grant({{RewardKind::SeasonStar, 1, GemEarnedSources::SeasonReward}});
  EXPECT_EQ(completed, std::vector<int32_t>{0});
  EXPECT_EQ(Player().gems, gems + road[0].numberOfReward);
  EXPECT_EQ(season.GetCurrentStarForSlider(), 0);
  EXPECT_EQ(season.GetMaxStarForSlider(), road[1].starInNeed);

  // The threshold counts from the start of the road and so includes the star granted above. If it
  // were 100, the record would be offered 101 and must stop at 100.
  int32_t all = season.Season()->info->StarThreshold(int32_t(road.size()));
  Grant({{RewardKind::SeasonStar, all, GemEarnedSources::SeasonReward}});  // one too many
  EXPECT_EQ(completed.size(), road.size());
  EXPECT_TRUE(season.IsBattlePassComplete());
  EXPECT_EQ(Player().currentStar, all);
  EXPECT_EQ(season.GetCurrentStarForSlider(), season.GetMaxStarForSlider());
  EXPECT_FALSE(season.GetDifficulty(1));
  EXPECT_EQ(Player().shamanMaskIndex, season.Season()->seasonMasks[1].index);
}

TEST_F(SeasonTest, ANewSeasonBeginsAfresh) {
  // The record is filled in before any time is told, as if season 1 had been left half played.
  Player().battlePassId = 1;
  Player().currentStar = 7;
  Player().currentLevel = 3;
  Player().questFTUEData = 3;
  Player().lastQuestPack = Bytes{"quests"};
  int32_t over = 0;
  The<BattlePassManager>().seasonOver.Add([&](const BattlePassScheduleItem& season) {
    over = season.id;
    // Listeners are told before the record is cleared, so they can still see what was reached.
    EXPECT_EQ(Player().currentStar, 7);
  });
  TellTime(2026, 4, 1);
  EXPECT_EQ(over, 1);
  EXPECT_EQ(Player().battlePassId, 2);
  EXPECT_EQ(Player().currentStar + Player().currentLevel, 0);
  EXPECT_EQ(Player().questFTUEData, -1);
  EXPECT_FALSE(Player().lastQuestPack);
}

TEST_F(SeasonTest, AWrongDateTakesNothingAndGivesNothingTwice) {
  TellTime(2026, 2, 10);
  BattlePassManager& season = The<BattlePassManager>();
  // Turns the game to 17 March of a year and lets it choose its season again, with the left events
  // built anew so that nothing is merely remembered in memory.
  auto look = [&](int year) {
    The<LeftEvents>() = {};
    The<LeftEvents>().Init();  // as if the game had just started
    The<TimeManager_>().Turn(DateTime::Of(year, 3, 17));
    season.SetCurrentBattlePass();
  };
  int over = 0;
  season.seasonOver.Add([&](const BattlePassScheduleItem&) { ++over; });
  Grant({{RewardKind::SeasonStar, 3, GemEarnedSources::SeasonReward}});
  Player().lastQuestPack = Bytes{"quests"};
  const int32_t stars = Player().currentStar, level = season.GetLevel();
  ASSERT_GT(level, 0);
  for (int visit = 0; visit < 2; ++visit) {
    for (int year : {2027, 2040}) {
      look(year);
      // The season of 2027 keeps its own progress: the first visit finds 0 stars and adds one, the
      // second finds that 1. In 2040 nothing is ever granted, so it stays at 0.
      EXPECT_EQ(Player().currentStar, year == 2027 ? visit : 0);
      if (year == 2027) Grant({{RewardKind::SeasonStar, 1, GemEarnedSources::SeasonReward}});
    }
    // The wrong years may have announced an end, so the count starts again and covers only the
    // return to 2026.
    over = 0;
    look(2026);
    EXPECT_EQ(season.GetId(), 1);
    EXPECT_EQ(Player().currentStar, stars);
    EXPECT_EQ(season.GetLevel(), level);
    EXPECT_TRUE(Player().lastQuestPack);
    EXPECT_EQ(over, 0) << "it has not even begun";
  }
}

TEST_F(SeasonTest, ATimeBeforeAllSeasonsTakesNothingAway) {
  Player().battlePassId = 1;
  Player().currentStar = 7;
  // The first season starts in 2026, so no season fits this date, and the record must stay as it
  // was instead of being cleared.
  TellTime(2019, 4, 1);
  EXPECT_EQ(Player().battlePassId, 1);
  EXPECT_EQ(Player().currentStar, 7);
}

}  // namespace
}  // namespace tumbro
