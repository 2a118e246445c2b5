/*
 * Plays purchases and an account deletion on a disk that can be halted, gathers the states found
 * on it, then starts the game from them. Each test first saves a purse in a run of its own, then
 * works in a second run or goes on in the same one. The map in found ties each state of the files
 * to a number, which the last step gets back and compares with gems and boosters.
 */
#include <gtest/gtest.h>

#include "persistence/Disk.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

constexpr int32_t purse = 100'000, price = 120;

struct Buyer {
  Services services;

  explicit Buyer(const std::filesystem::path& folder) {
    The<Folders>().data = folder;
    The<IOManager>().LoadPlayerRecords();
  }
  static int32_t Smashers() { return The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanBoard)->count; }
  // Counts purchases by the gems that are gone: with 99,760 left of 100,000 it is 240 / 120 = 2.
  static int32_t Bought() { return (purse - Player().gems) / price; }
  static void Buy() {
    auto smasher = [] { Grant({{RewardKind::Smasher, 1, GemEarnedSources::MailReward}}); };
    ASSERT_TRUE(Pay(price, GemSinkSources::Mask, smasher));
  }
};

// Each purchase takes gems from one file and puts its goods into another. The second of two is made at each instant at
// which the first is on its way to the disk.
TEST(PowerCutTest, AtNoInstantDoesAPurchaseTakeGemsAndBringNothing) {
  ScratchFolder folder;
  int32_t smashers = 0;
  {
    Buyer run(folder.path);
    Player().gems = purse;
    SavePlayer();
    // A new player may own some already, so later counts are taken from here.
    smashers = Buyer::Smashers();
  }
  std::map<Disk::Files, int> found;
  {
    Buyer run(folder.path);
    // What the start itself writes must be done before the disk counts calls.
    The<FileSaver>().Wait();
    Disk disk(folder.path);
    int bought = 0, calls = 0;
    // Round n halts the disk before call n. The loop ends with the first round in which the first
    // purchase ran through without being halted.
    for (bool halted = true; halted; ++calls) {
      disk.HaltBefore(calls);
      Buyer::Buy();
      disk.Promise(++bought);
      halted = disk.Halted();
      Buyer::Buy();
      disk.Promise(++bought);
      disk.GoOn();
      The<FileSaver>().Wait();
      disk.Promise(bought, bought);
    }
    EXPECT_GT(calls, 8);
    found = std::move(disk.found);
  }
  EXPECT_GT(found.size(), 100u);
  Disk::StartFrom(found, [&](int least) {
    EXPECT_EQ(Buyer::Smashers() - smashers, Buyer::Bought()) << (Disk::full ? "the disk is full" : "");
    EXPECT_GE(Buyer::Bought(), least);
  });
}

// What had stayed would go back to the cloud, or come back from there.
TEST(PowerCutTest, AnAccountGoesWholeAndTheCloudHearsOfIt) {
  ScratchFolder folder;
  std::map<Disk::Files, int> found;
  {
    Buyer run(folder.path);
    Player().gems = purse;
    SavePlayer();
    Buyer::Buy();
    The<FileSaver>().Wait();
    Disk disk(folder.path);
    EXPECT_TRUE(The<IOManager>().DeleteAccount_Triggered());
    disk.Promise(1, 1);
    found = std::move(disk.found);
  }
  // A deleted account starts again with these boosters, so only more than these show that the old
  // one stayed.
  int32_t ofNewPlayer = GameBoosters::OfNewPlayer().Find(BoosterName::CleanBoard)->count;
  Disk::StartFrom(found, [&](int gone) {
    bool stays = Player().gems > 0;
    EXPECT_FALSE(stays && gone);
    EXPECT_EQ(Buyer::Smashers() > ofNewPlayer, stays);
    EXPECT_EQ(The<Preferences>().GetBool("syncForced"), !stays);
  });
}

}  // namespace
}  // namespace tumbro
