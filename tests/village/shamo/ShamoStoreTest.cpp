/*
 * Checks how shamo are kept in the player's record and in a saved game, and how the village's
 * bonus and a game's earnings are counted. The record holds the amounts as text, red and green
 * divided by a semicolon; the store reads it when it is made or when new records are taken.
 * Earnings during a game go to both places at once, so ending the game must not add them again or
 * bring back older amounts.
 */
#include "village/Prepare.h"
#include "village/shamo/ShamoStore.h"

#include <gtest/gtest.h>

#include "engine/state/GameData.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/RunningGame.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

struct ShamoStoreTest : testing::Test {
  ScratchFolder folder;
  // Members are destroyed in reverse order, so the services go before the folder they write to.
  Services services;

  ShamoStoreTest() {
    // The folder must be set before the records are loaded, so that they come from the scratch
    // folder.
    The<Folders>().data = folder.path;
    PrepareVillage();
    The<IOManager>().LoadPlayerRecords();
  }

  static ShamoManager& Shamo() { return The<ShamoManager>(); }
  static int32_t Red() { return Shamo().GetShamoAmount(shamo_type::red); }
  // Gives the record's own text by reference, so a test can change it without the store taking
  // part.
  static std::string& Stored() { return The<PlayerRecords>().userPref.shamoAmountStorage; }
  static void Earn(int32_t amount) { Shamo().AddShamo(amount, shamo_type::red, false, {}, false); }
};

TEST_F(ShamoStoreTest, ReadsWhatIsStoredAsFarAsItGoes) {
  struct Case {
    std::string stored;
    int32_t red, green;
    std::string kept;
  };
  // A missing second amount is added as 0, while a third part is kept as it is. Unreadable text
  // counts as nothing for both colours but is not overwritten.
  for (const Case& each : {Case{"", 0, 0, ""}, Case{"120;7", 120, 7, "120;7"}, Case{"5", 5, 0, "5;0"},
                           Case{"1;2;3", 1, 2, "1;2;3"}, Case{"x;2", 0, 0, "x;2"}}) {
    Stored() = each.stored;
    // A new store is needed in each round, as it reads the record anew.
    Services::Current().Replace<ShamoManager>(std::make_unique<ShamoStore>());
    EXPECT_EQ(Red(), each.red) << each.stored;
    EXPECT_EQ(Shamo().GetShamoAmount(shamo_type::green), each.green) << each.stored;
    EXPECT_EQ(Stored(), each.kept);
  }
}

TEST_F(ShamoStoreTest, WhatARunningGameEarnsReachesTheRecordAtOnceAndStaysThere) {
  Stored() = "100;0";
  GameInProgress saved;
  saved.currentLevelNo = 1;
  saved.boardMatrix.assign(10, std::vector<int32_t>(8));
  ASSERT_TRUE(The<IOManager>().SaveGameProgress(saved));
  Earn(10);
  EXPECT_EQ(The<IOManager>().GetUserPref()->shamoAmountStorage, "110;0") << "for the cloud and other devices";
  EXPECT_EQ(The<IOManager>().LoadGameInProgress()->shamoCacheAmount, "110;0") << "a game that is killed keeps it";

  // Ending the game must leave 110. Adding its 10 once more would make 120.
  The<IOManager>().ResetGameInProgress();
  EXPECT_EQ(Stored(), "110;0");
  Earn(5);
  EXPECT_EQ(Stored(), "115;0");
  The<IOManager>().ResetGameInProgress();  // a later game ends that has earned nothing
  EXPECT_EQ(Stored(), "115;0");
}

TEST_F(ShamoStoreTest, AnotherRecordBringsItsOwnAmounts) {
  GameInProgress saved;
  saved.currentLevelNo = 1;
  saved.boardMatrix.assign(10, std::vector<int32_t>(8));
  ASSERT_TRUE(The<IOManager>().SaveGameProgress(saved));
  Earn(10);
  Stored() = "500;3";  // the cloud's
  The<RunningGame>().TakeNewRecords();
  EXPECT_EQ(Red(), 500);
  // The saved game still carries the 10 earned before the new record came, and its end must not
  // put them over the 500.
  The<IOManager>().ResetGameInProgress();
  EXPECT_EQ(Stored(), "500;3") << "also after the end of the game that was saved before";
}

TEST_F(ShamoStoreTest, TheVillageAddsItsShareInWholeShamo) {
  struct Case {
    float amplifier;
    int32_t earned, bonus;
  };
  // The bonus is a percentage cut to whole shamo: 25 % of 120 is 30, 12.5 % of 7 is 0.875 and
  // gives 0, 150 % of 3 is 4.5 and gives 4. A negative share gives 0.
  for (const Case& each : {Case{0, 50, 0}, Case{12.5f, 7, 0}, Case{25, 120, 30}, Case{150, 3, 4}, Case{-1, 9, 0}}) {
    The<PlayerRecords>().tribe.floatData[0] = each.amplifier;
    // Clears what the previous case earned, since the bonus is taken from the present game's sum.
    The<GameData>().now = {};
    Earn(each.earned);
    EXPECT_EQ(Shamo().GetFinalShamoWithMutiplier(), each.bonus) << each.amplifier << " % of " << each.earned;
  }
}

TEST_F(ShamoStoreTest, ASlideIsPaidOnceAndGiftsArentEarnedByTheGame) {
  The<GameData>().Earn({RewardKind::Shamo, 3, GemEarnedSources::RunningGame});
  The<GameData>().Earn({RewardKind::Shamo, 4, GemEarnedSources::RunningGame});
  The<RunningGame>().PayEarnings();
  // The second call must find nothing left to pay. The game brings 3 + 4 = 7, and the gift of 50
  // raises the store to 57 but not the game's total.
  The<RunningGame>().PayEarnings();
  Grant({{RewardKind::Shamo, 50, GemEarnedSources::SeasonReward}});
  EXPECT_EQ(Red(), 57);
  EXPECT_EQ(Shamo().GetTotalShamoDuringGame(), 7);
}

}  // namespace
}  // namespace tumbro
