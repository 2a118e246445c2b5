/*
 * Plays through the season's panels and quests in the real scenes, each time on a chosen date.
 * Grant pays a stage's prizes at once, and the panel that follows merely shows them, so the tests
 * compare the wallet before and after it. What has been shown is kept in the player's record,
 * which is why some tests start the program several times on one folder. The quests are tied to
 * their season as well, and the tests check when they begin to count and when they are dropped. In
 * several tests the board's lock has to be let go at the end.
 */
#include <gtest/gtest.h>

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "hud/display/shaman/ShamanMeter.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerNews.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/ShamoManager.h"
#include "persistence/codec/BinaryRecords.h"
#include "persistence/records/RewardKind.h"
#include "progression/Visit.h"
#include "progression/quests/Quests.h"
#include "progression/season/BattlePassManager.h"
#include "progression/season/PnlBattlePass.h"
#include "progression/season/SeasonPanels.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

// Gems, red shamo and the count of each booster as one text, so that a single comparison covers
// them all and a failure shows both sides.
std::string Wallet() {
  int32_t shamo = The<ShamoManager>().GetShamoAmount(shamo_type::red);
  std::string all = std::to_string(Player().gems) + " gems, " + std::to_string(shamo) + " shamo";
  for (const Booster& booster : The<PlayerRecords>().gameBoosters.boosterList)
    all += " " + std::to_string(booster.count);
  return all;
}

// Four ways through the panel, each for the first and the second stage. The commands of a way are
// repeated until the panel has gone, for sixty rounds at most.
TEST(SeasonScreensTest, HoweverAStagesPrizesAreTakenTheyArePaidOnce) {
  struct Way {
    const char* name;
    std::vector<const char*> commands;  // again and again
  };
  for (const Way& way :
       {Way{"watches", {"seconds 9", "tap btnClose"}}, Way{"taps through", {"tap anywhere", "tap anywhere"}},
        Way{"presses back", {"key back"}}, Way{"leaves", {"seconds .4", "call Scenes.Load(Home)"}}}) {
    for (int32_t stage : {0, 1}) {
      Visit visit("LevelCommonScene", DateTime::Of(2026, 2, 10, 12));
      std::string before = Wallet();
      // Stage 0 takes one star and stage 1 takes two. The wallet must change here, before any
      // panel is looked at.
      Grant({{RewardKind::SeasonStar, stage + 1, GemEarnedSources::SeasonReward}});
      std::string paid = Wallet();
      EXPECT_NE(paid, before);
      // The news is raised by hand, so that the panel for this stage is open at once.
      The<BattlePassManager>().stageReached.Raise(stage);
      ASSERT_TRUE(visit.Open<PnlBattlePass>());
      EXPECT_EQ(visit.Open<PnlBattlePass>()->btnClose->Active(), stage == 0) << "it would not answer yet";
      EXPECT_FALSE(The<BoardLock>().FingersReach());
      for (int i = 0; i < 60 && visit.Open<PnlBattlePass>(); i++) {
        for (const char* command : way.commands) {
          // The driver throws when it can't find what it should tap. Here that just means trying
          // again in the next round.
          try {
            visit.driver.Do(command);
          } catch (const std::runtime_error&) {  // it isn't shown yet, or no longer
          }
        }
        visit.driver.Do("seconds .1");
      }
      EXPECT_FALSE(visit.Open<PnlBattlePass>()) << way.name;
      // Time for a late prize to land, which would then show up as a second payment.
      visit.driver.Do("seconds 3");
      EXPECT_EQ(Wallet(), paid) << way.name << ", stage " << stage;
      EXPECT_EQ(Player().currentLevel, stage + 1);
    }
  }
}

TEST(SeasonScreensTest, AStageMayBringTheGoldenScepter) {
  // The rank is set before the scene starts, so that the meter is built for it.
  Visit visit("LevelCommonScene", DateTime::Of(2026, 2, 10, 12), 0, [] { Player().shamanRank = 4; });
  auto* meter = visit.Open<ShamanMeter>();
  ASSERT_TRUE(meter);
  // The normal scepter is chosen first, so that the accelerator of 2 must come from the prize.
  meter->ChooseScepter(ScepterType::normal);
  // Every road gets the scepter as the prize of its first stage, so it doesn't matter which one
  // the player is on.
  for (BattlePassInfo_& road : The<BattlePassSchedule_>().roads) road.info[0].specialRewardType = RewardKind::Scepter;
  Grant({{RewardKind::SeasonStar, 1, GemEarnedSources::SeasonReward}});
  EXPECT_EQ(meter->accelerator, 2);
}

// The stage is completed in the game, and the game then ends without its panel having been looked
// at. The first visit home shows it and the second doesn't. Neither may pay again or leave the
// touches locked.
TEST(SeasonScreensTest, AStageCompletedAtAGamesEndIsShownOnceAfterIt) {
  Visit visit("LevelCommonScene", DateTime::Of(2026, 2, 10, 12));
  Grant({{RewardKind::SeasonStar, 1, GemEarnedSources::SeasonReward}});
  std::string paid = Wallet();
  The<IOManager>().ResetGameInProgress();
  for (bool shown : {true, false}) {
    visit.driver.Do("call Scenes.Load(Home)");
    visit.Pass(6);
    EXPECT_EQ(visit.Open<PnlBattlePass>() != nullptr, shown);
    if (shown) visit.driver.Do("key back");
    visit.Pass(4);
    EXPECT_EQ(Wallet(), paid);
    EXPECT_EQ(The<BoardLock>().Holders(BoardLock::Touches), 0);
  }
}

// Both starts share a folder. The star comes at the very end of the first, whose driver is gone
// before the panel can be seen, and the second has to make up for it.
TEST(SeasonScreensTest, AStageWhoseRoadWasNeverSeenIsShownAtTheNextStart) {
  ScratchFolder folder;
  for (bool first : {true, false}) {
    Driver driver(Visit::SetupOf(folder, "Home", DateTime::Of(2026, 2, 10, 12), 0, [] {}));
    driver.Do("seconds 8");
    EXPECT_EQ(The<World>().FindComponent<PnlBattlePass>() != nullptr, !first);
    if (first) Grant({{RewardKind::SeasonStar, 1, GemEarnedSources::SeasonReward}});
  }
}

TEST(SeasonScreensTest, AGameFromTheLastSeasonGoesOnWithoutItsQuests) {
  Visit visit("LevelCommonScene", DateTime::Of(2026, 2, 10, 12));
  QuestPack pack{{Quest{.expectedValue = "0", .threshold = 6, .thresholdTemp = 6}}};
  for (bool thisSeason : {true, false}) {
    The<GameData>().now.questDataSource = Bytes{ToBinary(QuestData{.questPack = pack})};
    Player().lastQuestPack = Bytes{ToBinary(pack)};
    // The game's own record still holds its quests. Without the player's last pack beside it, they
    // belong to another season and Load drops them.
    if (!thisSeason) Player().lastQuestPack.reset();
    The<Quests>().Load();
    EXPECT_EQ(The<Quests>().Pack() != nullptr, thisSeason);
  }
}

TEST(SeasonScreensTest, QuestsCountFromTheMoveAfterTheOneThatBroughtThem) {
  Visit visit("LevelCommonScene", DateTime::Of(2026, 2, 10, 12));
  QuestPack pack{{Quest{.expectedValue = "0", .threshold = 6, .thresholdTemp = 6}}};
  Player().lastQuestPack = Bytes{ToBinary(pack)};
  Quests& quests = The<Quests>();
  // Clears whatever the scene may have loaded, so that the pack comes from the player's record.
  quests.Forget();
  quests.Initiate({});
  for (int counted : {0, 1}) {
    // The first brick belongs to the move that brought the quests and isn't counted. OnComboDown
    // ends that move, and the next brick of colour 0 counts 1.
    quests.OnEliminateBrick({.length = 1, .colour = 0});
    EXPECT_EQ(quests.Pack()->items[0].count, counted);
    quests.OnComboDown(0);
  }
}

TEST(SeasonScreensTest, QuestsEndAlsoWhenTheTimeComesLate) {
  Visit visit("LevelCommonScene", DateTime::Of(2026, 2, 10, 12));
  QuestPack pack{{Quest{.expectedValue = "0", .threshold = 6, .thresholdTemp = 6}}};
  The<GameData>().now.questDataSource = Bytes{ToBinary(QuestData{.questPack = pack})};
  Player().lastQuestPack = Bytes{ToBinary(pack)};
  // The quests are loaded while the season still fits, so that there is a pack to lose when the
  // server's records arrive.
  The<Quests>().Load();
  Player().battlePassId = 4;  // as if the game had been left in another season
  The<PlayerNews>().recordsReadFromServer.Raise();
  EXPECT_EQ(The<BattlePassManager>().GetId(), 1);
  EXPECT_FALSE(The<Quests>().Pack());
}

TEST(SeasonScreensTest, WhatComesAndWhatIsOverIsTold) {
  enum Shown { Nothing, Coming, Over };
  struct Case {
    DateTime day;
    int gamesEnded;
    Shown shown;
  };
  // Three ended games are needed for the coming season's panel, which starts on 25 March, a week
  // before 1 April. The end is told from 1 April through the 15th, and from the 16th nothing is
  // shown.
  for (const Case& each :
       {Case{DateTime::Of(2026, 3, 24, 23, 59), 3, Nothing}, Case{DateTime::Of(2026, 3, 25, 0, 1), 3, Coming},
        Case{DateTime::Of(2026, 3, 25, 0, 1), 2, Nothing}, Case{DateTime::Of(2026, 4, 1, 0, 1), 3, Over},
        Case{DateTime::Of(2026, 4, 15, 23, 59), 3, Over}, Case{DateTime::Of(2026, 4, 16, 0, 1), 3, Nothing}}) {
    // The player belongs to the first season and has seen no announcement, so an earlier one can't
    // be the reason for an empty screen.
    Visit visit("Home", each.day, each.gamesEnded, [] {
      Player().battlePassId = 1;
      Player().lastDateOfSeasonAds = {};
    });
    visit.Pass(5);
    std::string when = each.day.ToText() + " after " + std::to_string(each.gamesEnded);
    EXPECT_EQ(visit.Open<SeasonAdvertiserPanel>() != nullptr, each.shown == Coming) << when;
    EXPECT_EQ(visit.Open<SeasonOverPanel>() != nullptr, each.shown == Over) << when;
    if (each.shown == Nothing) continue;
    visit.driver.Do("key back");
    visit.driver.Do("seconds 12");  // once is enough
    EXPECT_EQ(The<BoardLock>().Holders(BoardLock::Touches), 0) << when;
  }
}

TEST(SeasonScreensTest, OnlyTheLastSeasonPromisesNoOther) {
  for (size_t seasons : {2, 1}) {
    Visit visit("Home", DateTime::Of(2026, 4, 1, 12), 3, [&] {
      // The schedule is cut to two seasons or to one. With one, the season that has just ended is
      // also the last, and the farewell has to be the other text.
      The<BattlePassSchedule_>().items.resize(seasons);
      Player().battlePassId = 1;
    });
    visit.Pass(5);
    auto* panel = visit.Open<SeasonOverPanel>();
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->farewell->text, Texts::Get(seasons == 1 ? "txt_SeasonOver_last" : "txt_SeasonOver_fireflies"));
  }
}

TEST(SeasonScreensTest, WhoOnlyPlayedOnHearsOfTheSeasonsEndAtTheNextStart) {
  ScratchFolder folder;
  for (int start : {0, 1, 2}) {
    // The season is set at the first start alone. The later ones must go by what was saved in the
    // folder.
    auto before = [start] {
      if (start == 0) Player().battlePassId = 1;
    };
    const char* scene = start == 0 ? "LevelCommonScene" : "Home";
    Driver driver(Visit::SetupOf(folder, scene, DateTime::Of(2026, 4, 1, 12), 3, before));
    driver.Do("seconds 8");
    // The first start leads into a game, where the end isn't told. The second, at home, tells it,
    // and the third must know that this has been done.
    EXPECT_EQ(The<World>().FindComponent<SeasonOverPanel>() != nullptr, start == 1) << start;
    The<IOManager>().ResetGameInProgress();  // it doesn't go on
  }
}

TEST(SeasonScreensTest, ASeasonMayHaveNoMasksOrOneOfItsOwn) {
  for (size_t masks : {0, 1}) {
    for (int day : {25, 28}) {  // before it begins, and on its road
      Visit visit("Home", DateTime::Of(2026, 3, day, 12), 3, [&] {
        auto& seasons = The<BattlePassSchedule_>().items;
        // On the 25th the panel announces the second season, so its masks are the ones to change.
        // On the 28th it is the first season's own road.
        seasons[day == 25 ? 1 : 0].seasonMasks.resize(masks);
        if (day == 25) Player().lastDateOfSeasonAds = {};
        Player().battlePassId = 1;
        Player().currentLevel = 0;
      });
      if (day == 25) {
        EXPECT_TRUE(visit.Open<SeasonAdvertiserPanel>());
        continue;
      }
      PnlBattlePass::ShowBattlePathPanel();
      auto* panel = visit.Open<PnlBattlePass>();
      ASSERT_TRUE(panel);
      EXPECT_FALSE(panel->currentLvlText->text.empty()) << "it is built to its end";
      const BattlePassScheduleItem& season = *The<BattlePassManager>().Season();
      // The threshold after the last stage is the number of stars for the whole road. Granting
      // them at once completes every stage in one go, including the last with the mask.
      int all = season.info->StarThreshold(int32_t(season.info->info.size())), gems = Player().gems;
      Grant({{RewardKind::SeasonStar, all, GemEarnedSources::SeasonReward}});
      EXPECT_GT(Player().gems, gems);
      // Counts how often the mask is in the list: once if the season has one, and not at all
      // otherwise. A mask unlocked twice would fail here.
      EXPECT_EQ(std::ranges::count(Player().shamanMaskIndexesUnlocked, 10), int(masks));
      EXPECT_EQ(season.LastPrize().kind, masks ? RewardKind::Mask : RewardKind::Gem) << "the only one is the last";
    }
  }
}

}  // namespace
}  // namespace tumbro
