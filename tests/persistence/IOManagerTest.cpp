/*
 * Plays through saving and loading the player's records in a scratch folder, with damage, kills,
 * full disks and unopenable files in between. A GameRun is one start of the game: it points the
 * services at the folder and collects the errors and rewards they announce. Most tests save in one
 * GameRun, let it end or kill it, harm the files, and then ask a new GameRun on the same folder
 * what it finds. Nothing is read until Gems or LoadPlayerRecords is called, so a test can harm
 * files or set up the run first. Later tests cover the game in progress, high scores, account
 * deletion and the gem wallet.
 */
#include "persistence/IOManager.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "persistence/FinancialHelper.h"
#include "persistence/PlayerNews.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/RunningGame.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/CardCollectionPlayerData.h"
#include "persistence/records/RewardKind.h"
#include "persistence/records/Sums.h"
#include "persistence/records/UserPref.h"
#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"
#include "platform/files/FullDisk.h"
#include "platform/files/NoFiles.h"
#include "platform/files/Preferences.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

// Plays the part of the board for IOManager. Without a `game` there is no snapshot, the score is 0
// and the cache amount is empty.
struct Played : RunningGame {
  std::optional<GameInProgress> game;
  std::optional<GameInProgress> Snapshot() override { return game; }
  int32_t CurrentScore() override { return game ? game->currentScore : 0; }
  std::string TakeShamoCacheAmount() override { return game ? game->shamoCacheAmount : ""; }
};

// One start of the game.
struct GameRun {
  // Stays the first member: the references below are taken from these services, and members are
  // destroyed in reverse order, so the services go last.
  Services services;
  std::vector<std::string> errors;
  std::string gems;
  // Owned by `services` once the constructor has handed it over; the bare pointer remains so that
  // tests can set `game`.
  Played* played = new Played;
  PlayerRecords& records = The<PlayerRecords>();
  IOManager& files = The<IOManager>();

  explicit GameRun(const fs::path& folder) {
    The<PlayerNews>().failed.Add([this](Severity, auto& text) { errors.push_back(text); });
    The<PlayerNews>().rewardGranted.Add([this](const Reward& reward) {
      gems += std::to_string(reward.amount) + ' ' + TypeOf<GemEarnedSources>()->Print(&reward.source) + "; ";
    });
    services.Replace<RunningGame>(std::unique_ptr<RunningGame>(played));
    The<Folders>().data = folder;
  }
  void Save(int gems) {
    // Both fields get the same number, so a record mixed from two saves would show itself by a
    // difference.
    records.userPref.gems = records.userPref.gemSpent = gems;
    files.SaveUserPref(records.userPref, false);
  }
  void SaveApart(std::initializer_list<int> all) {  // else only the last one reaches the file
    for (int gems : all) Save(gems), The<FileSaver>().Wait();
  }
  int Gems() {
    // Reads the files anew at each call, so the answer is what was stored and not what Save left
    // in memory.
    files.LoadPlayerRecords();
    return records.userPref.gems;
  }
};

struct IOManagerTest : testing::Test {
  // Also creates the file if there is none, which some tests use to plant leftovers.
  void Damage(const char* name) { std::ofstream(scratch.path / name) << "not a record"; }
  bool Exists(const char* name) { return fs::exists(scratch.path / name); }

  ScratchFolder scratch;
};

// A game that loading accepts: ten rows of eight cells, with brick 9 in the first row and its
// features under the key "9". Tests that need a broken game spoil one part of it.
GameInProgress SomeGame() {
  GameInProgress game;
  game.currentLevelNo = 2;
  game.currentScore = 120;
  game.brickIdCounter = 3;
  game.boardMatrix.assign(10, std::vector<int32_t>(8));
  game.boardMatrix[0][5] = 9;
  game.currentLevelBrickFeatureList["9"] = {BrickTypeEnum::Normal, 4, BrickThemeTypeEnum::Normal};
  return game;
}

TEST_F(IOManagerTest, ANewPlayerGetsRecordsThatStay) {
  std::string id;
  {
    GameRun run(scratch.path);
    EXPECT_EQ(run.Gems(), 0);
    EXPECT_EQ(run.records.userPref.levelToLoad, 1);
    EXPECT_EQ(run.records.gameBoosters.Find(BoosterName::BlowingBrick)->count, 2);
    id = run.records.userPref.saveDataId;
    EXPECT_EQ(id.size(), 36);
    // Read back from the file, not from memory: the first load has already saved the new player.
    EXPECT_FALSE(run.files.GetUserPref()->puzzleSaveDatas);
  }
  GameRun next(scratch.path);
  next.files.LoadPlayerRecords();
  EXPECT_EQ(next.records.userPref.saveDataId, id);
  EXPECT_TRUE(Exists("TribeData.gd"));
  EXPECT_TRUE(next.errors.empty());
}

TEST_F(IOManagerTest, DamagedFilesComeBackFromTheirBackups) {
  {
    GameRun run(scratch.path);
    // Three versions that each reach the file leave 3 in it and 2 in the backup, which is why 2 is
    // expected after the damage.
    run.SaveApart({1, 2, 3});
    for (const char* text : {"old", "new"}) {
      run.records.tribe.stringData[0] = text;
      run.files.SaveTribeData(run.records.tribe, false, false);
      The<FileSaver>().Wait();
    }
  }
  Damage("userPref.gd");
  Damage("TribeData.gd");
  {
    GameRun run(scratch.path);
    EXPECT_EQ(run.Gems(), 2);
    EXPECT_EQ(run.records.tribe.stringData[0], "old");
    ASSERT_EQ(run.errors.size(), 4);
    EXPECT_TRUE(run.errors[0].starts_with("UserPref Deserialize ERROR!!"));
    EXPECT_TRUE(run.errors[0].find("/userPref.gd: ") != std::string::npos) << "says which file";
    EXPECT_TRUE(run.errors[1].starts_with("UserPref succesfully restored from backup file. \n"));
    EXPECT_EQ(GameRun(scratch.path).Gems(), 2) << "the file is sound again";
  }
  Damage("userPref.gd");
  // This save replaces a damaged file. Had that file been kept as the backup, the next damage
  // would leave nothing to restore; the 2 shows that the good backup stayed.
  GameRun(scratch.path).Save(4);
  Damage("userPref.gd");
  EXPECT_EQ(GameRun(scratch.path).Gems(), 2) << "a damaged file never became the backup";
}

// A value whose name is damaged would silently be a new player's.
TEST_F(IOManagerTest, ADamagedNameCountsAsDamage) {
  {
    GameRun run(scratch.path);
    run.SaveApart({1, 2});
  }
  std::string bytes;
  ASSERT_FALSE(ReadFile(scratch.path / "userPref.gd", bytes));
  // The name is stored behind its length, 4. Flipping the lowest bit of its first letter turns G
  // into F and leaves the length right, so the file still reads as a record, but without this
  // name. Gems would then be 0; the backup's 1 shows that the damage was noticed.
  size_t name = bytes.find("\4Gems");
  ASSERT_NE(name, bytes.npos);
  bytes[name + 1] ^= 1;
  ASSERT_FALSE(WriteWhole(scratch.path / "userPref.gd", bytes));
  EXPECT_EQ(GameRun(scratch.path).Gems(), 1);
}

TEST_F(IOManagerTest, ALoneBackupIsThePlayer) {
  {
    GameRun run(scratch.path);
    run.SaveApart({1, 2});
  }
  fs::remove(scratch.path / "userPref.gd");
  // Loading from the backup must also write the main file again, since the backup is removed next
  // and the 1 must still be found.
  EXPECT_EQ(GameRun(scratch.path).Gems(), 1);
  fs::remove(scratch.path / "userPref.bk");
  EXPECT_EQ(GameRun(scratch.path).Gems(), 1) << "the file is there again";
}

TEST_F(IOManagerTest, WhatCantBeOpenedStaysAsItIs) {
  {
    GameRun run(scratch.path);
    run.files.LoadPlayerRecords();
    run.SaveApart({1, 2, 3});
    run.records.gameBoosters.boosterList[0].count = 40;
    run.files.SaveGameBooster(run.records.gameBoosters, false);
    run.records.tribe.stringData[0] = "hut";
    run.files.SaveTribeData(run.records.tribe, false, false);
    run.files.SaveGameProgress(SomeGame());
  }
  {
    GameRun run(scratch.path);
    {
      // While this lives, files exist but can't be opened, so the records in memory are not the
      // player's.
      NoFiles busy;
      run.files.LoadPlayerRecords();
      EXPECT_FALSE(run.files.LoadGameInProgress());
    }
    // Files can be opened again, but these records never came from them. Saving them would replace
    // 3 gems, 40 boosters and the hut with a new player's values, and the reset would delete a
    // good game, so each of these calls must leave its file alone.
    run.Save(9);
    run.files.SaveGameBooster(run.records.gameBoosters, false);
    run.files.SaveTribeData(run.records.tribe, false, false);
    run.files.ResetGameInProgress();
    EXPECT_FALSE(run.files.SaveGameProgress(SomeGame()));
  }
  GameRun run(scratch.path);
  EXPECT_EQ(run.Gems(), 3);
  EXPECT_EQ(run.records.gameBoosters.boosterList[0].count, 40);
  EXPECT_EQ(run.records.tribe.stringData[0], "hut");
  EXPECT_TRUE(run.files.LoadGameInProgress());
  EXPECT_TRUE(run.errors.empty());
}

TEST_F(IOManagerTest, AKillCostsNoBackup) {
  // The kill needs a process of its own, in which no destructor runs and nothing waits for the
  // FileSaver. The 30 is thus sure to be in latest.gd only, while 10 and 20 have reached the
  // player's own files.
  pid_t child = fork();
  if (child == 0) {
    GameRun run(scratch.path);
    run.files.LoadPlayerRecords();
    run.SaveApart({10, 20});
    run.Save(30);
    raise(SIGKILL);
  }
  waitpid(child, nullptr, 0);
  // Kept aside because the next start may use up the log, and the test needs it a second time.
  fs::copy(scratch.path / "latest.gd", scratch.path / "copy");
  EXPECT_EQ(GameRun(scratch.path).Gems(), 30);
  // Killed once more, after the file had come into its place.
  fs::rename(scratch.path / "copy", scratch.path / "latest.bk");
  // The same save is brought in twice. If the second time pushed the 30 already in place into the
  // backup, the 20 expected below would be gone.
  EXPECT_EQ(GameRun(scratch.path).Gems(), 30);
  Damage("userPref.gd");
  EXPECT_EQ(GameRun(scratch.path).Gems(), 20);
}

TEST_F(IOManagerTest, ADamagedCardCollectionComesBackFromItsBackup) {
  {
    GameRun run(scratch.path);
    run.files.LoadPlayerRecords();
    CardCollectionPlayerData& cards = run.records.cards;
    ASSERT_EQ(cards.playerCardCollections.size(), 5);
    for (int32_t id : {3, 4}) {
      // One card in the first version and two in the second, so a count of 1 can only come from
      // the backup.
      cards.GetCardCollection(2)->AddCard(id);
      run.files.SaveCardCollectionPlayerData(cards);
      The<FileSaver>().Wait();
    }
  }
  Damage("cardCollectionPlayerDataFile.gd");
  GameRun run(scratch.path);
  run.files.LoadPlayerRecords();
  EXPECT_EQ(run.records.cards.GetPlayerTotalEarnedCardCount(), 1) << "the version before";
}

TEST_F(IOManagerTest, BeyondRepairTheGameStartsAfresh) {
  {
    GameRun run(scratch.path);
    run.SaveApart({1, 2});
  }
  // Here the backup of userPref is damaged as well, so there is nothing left to restore and the
  // defaults must do.
  for (const char* name : {"userPref.gd", "userPref.bk", "boosterStatus.gd", "cardCollectionPlayerDataFile.gd",
                           "TribeData.gd", "savedGameData.gd"}) {
    Damage(name);
  }
  GameRun run(scratch.path);
  EXPECT_EQ(run.Gems(), 0);
  EXPECT_EQ(run.records.userPref.levelToLoad, 1);
  EXPECT_EQ(run.records.userPref.saveDataId.size(), 36);
  EXPECT_EQ(run.records.gameBoosters.boosterList.size(), BoosterKinds::All().size());
  EXPECT_EQ(run.records.tribe.stringData.size(), 10);
  EXPECT_FALSE(run.files.LoadGameInProgress());
  EXPECT_TRUE(Exists("savedGameData.gd.unreadable")) << "nothing is deleted";
  EXPECT_EQ(GameRun(scratch.path).Gems(), 0);
}

// Whatever the moment, the last save that was made is there, and whole.
TEST_F(IOManagerTest, KilledAtAnyMomentNothingIsLost) {
  for (int round = 0; round < 60; round++) {
    int acknowledged[2];
    ASSERT_EQ(pipe(acknowledged), 0);
    pid_t child = fork();
    if (child == 0) {
      GameRun run(scratch.path);
      run.files.LoadPlayerRecords();
      for (int gems = run.records.userPref.gems + 1;; gems++) {
        run.Save(gems);
        // Sent after Save has returned, so a number in the pipe stands for a save that must
        // survive.
        if (write(acknowledged[1], &gems, sizeof gems) != sizeof gems) _exit(1);
      }
    }
    // The parent must give up its own writing end, or the reads below would never see the end of
    // the pipe after the child's death.
    close(acknowledged[1]);
    int last = 0;
    // Waits until one save is done, so that the kill doesn't merely hit the child while it starts.
    ASSERT_EQ(read(acknowledged[0], &last, sizeof last), sizeof last);
    // From 0 to 2183 microseconds over the 60 rounds, to hit different moments of a save.
    usleep(round * 37);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    // Takes in what the child still sent before it died; the final number is the last save known
    // to be done.
    for (int gems; read(acknowledged[0], &gems, sizeof gems) == sizeof gems;) last = gems;
    close(acknowledged[0]);

    GameRun run(scratch.path);
    ASSERT_GE(run.Gems(), last);
    // One more is allowed: the kill may fall after a save was finished but before its number was
    // sent.
    ASSERT_LE(run.records.userPref.gems, last + 1);
    ASSERT_EQ(run.records.userPref.gemSpent, run.records.userPref.gems);
    ASSERT_TRUE(run.errors.empty()) << run.errors[0];
  }
}

TEST_F(IOManagerTest, APowerCutCostsAtMostTheLastSave) {
  GameRun(scratch.path).Save(1);
  // The 1 had reached its own file when the run ended, so an unreadable log must cost nothing and
  // raise no error.
  Damage("latest.gd");  // was on its way to the disk
  GameRun run(scratch.path);
  EXPECT_EQ(run.Gems(), 1);
  EXPECT_TRUE(run.errors.empty());
}

TEST_F(IOManagerTest, AFullDiskKeepsTheOldVersionUntilThereIsRoom) {
  GameRun run(scratch.path);
  run.Save(1);
  {
    FullDisk full;
    run.Save(2);
    EXPECT_FALSE(run.files.SaveGameProgress(SomeGame()));
  }
  ASSERT_FALSE(run.errors.empty());
  EXPECT_TRUE(run.errors[0].starts_with("UserPref Save Serialize ERROR!! ex: "));
  EXPECT_EQ(run.records.userPref.gems, 2) << "the game goes on";
  // Shows what a kill at this moment would leave: it starts a second game from a copy of the
  // folder, so the first run goes on undisturbed.
  auto killed = [&](int gems, bool playing) {
    ScratchFolder left;
    fs::copy(scratch.path, left.path, fs::copy_options::recursive);
    GameRun next(left.path);
    EXPECT_EQ(next.Gems(), gems);
    EXPECT_EQ(next.files.LoadGameInProgress().has_value(), playing);
  };
  // Neither refused save left a trace: the old 1 gem is there, and no game.
  killed(1, false);
  run.files.SaveGameBooster(run.records.gameBoosters, false);  // any other save brings what was refused
  killed(2, true);
}

TEST_F(IOManagerTest, WithoutAFolderTheGameStillRuns) {
  // A plain file stands where the folder should be, so nothing can be read or written below it.
  Damage("file");
  GameRun run(scratch.path / "file");
  EXPECT_EQ(run.Gems(), 0);
  run.Save(5);
  run.files.ResetGameInProgress();
  EXPECT_EQ(run.records.userPref.gems, 5);
  EXPECT_FALSE(run.errors.empty());
}

TEST_F(IOManagerTest, KeepsAGameThatCanGoOn) {
  GameRun run(scratch.path);
  EXPECT_FALSE(run.files.SaveGameProgress());
  EXPECT_FALSE(run.files.isThereGameInProgressFile());
  run.played->game = SomeGame();
  EXPECT_TRUE(run.files.SaveGameProgress());
  auto loaded = run.files.LoadGameInProgress();
  ASSERT_TRUE(loaded);
  EXPECT_EQ(loaded->boardMatrix, SomeGame().boardMatrix);

  run.played->game->shamoCacheAmount = "5;2";
  // The amount would vanish with the game's file, so the reset first moves it into the player's
  // record.
  run.files.ResetGameInProgress();
  EXPECT_FALSE(run.files.isThereGameInProgressFile());
  EXPECT_EQ(run.files.GetUserPref()->shamoAmountStorage, "5;2");
}

TEST_F(IOManagerTest, RefusesAGameThatCantBe) {
  GameRun run(scratch.path);
  // Saves a spoiled copy and tells whether loading turns it down. The result of saving is ignored,
  // so it doesn't matter which of the two refuses.
  auto refuses = [&](auto spoil) {
    GameInProgress game = SomeGame();
    spoil(game);
    run.files.SaveGameProgress(game);
    return !run.files.LoadGameInProgress();
  };
  // The unspoiled game must pass, or the refusals below would prove nothing.
  EXPECT_FALSE(refuses([](GameInProgress&) {}));
  EXPECT_TRUE(refuses([](GameInProgress& game) { game.boardMatrix.pop_back(); }));
  // No features are listed for a brick 13; SomeGame describes just 9.
  EXPECT_TRUE(refuses([](GameInProgress& game) { game.boardMatrix[3][3] = 13; }));
  EXPECT_TRUE(refuses([](GameInProgress& game) { game.currentLevelBrickFeatureList["9"].brickColorId = 5; }));
  EXPECT_TRUE(refuses([](GameInProgress& game) { game.currentLevelBrickFeatureList["nine"] = {}; }));
  EXPECT_TRUE(
      refuses([](GameInProgress& game) { game.currentLevelBrickFeatureList["9"].brickType = BrickTypeEnum(7); }));
}

TEST_F(IOManagerTest, KeepsABeatenHighScoreWhileItsGameRuns) {
  GameRun run(scratch.path);
  run.played->game = SomeGame();
  run.records.userPref.currentActiveTheme = "winter";
  run.records.userPref.userHighScore_Winter = 120;
  run.files.UpdateHighScore();
  EXPECT_FALSE(The<Preferences>().Has("t_adID_w_tarnu")) << "the same isn't higher";
  // The running score is 120, so it is kept against 100 but wasn't against an equal 120.
  run.records.userPref.userHighScore_Winter = 100;
  run.files.UpdateHighScore();
  EXPECT_EQ(The<Preferences>().GetInt("t_adID_w_tarnu"), 120);
  EXPECT_FALSE(The<Preferences>().Has("t_adID_c_tarnu"));
}

TEST_F(IOManagerTest, DeletionLeavesNothing) {
  GameRun run(scratch.path);
  run.files.LoadPlayerRecords();
  run.Save(1);
  run.files.SaveCardCollectionPlayerData({});
  run.files.SaveGameProgress(SomeGame());
  The<Preferences>().SetInt("anything", 1);
  The<Preferences>().Save();
  // Leftovers of interrupted saves and of files set aside as unreadable must go too.
  for (const char* left : {"userPref.gd.new", "userPref.bk.new", "latest.gd.new", "a.gd.unreadable"}) Damage(left);
  ScratchFolder others;
  fs::create_directory(scratch.path / "b.gd.unreadable");
  // Deletion must remove the link itself and not follow it; the folder it points to is checked at
  // the end.
  fs::create_directory_symlink(others.path, scratch.path / "b.gd.unreadable" / "others");
  EXPECT_TRUE(run.files.DeleteAccount_Triggered());
  // These three may exist after the deletion, but must no longer hold the player's data. The test
  // removes them itself, so that the folder being empty proves the rest is gone.
  for (const char* name : {"latest.bk", "latest.gd", "preferences.json"}) {
    std::string bytes;
    EXPECT_FALSE(ReadFile(scratch.path / name, bytes));
    EXPECT_EQ(bytes.find("Gems"), bytes.npos) << name << " still knows the player";
    fs::remove(scratch.path / name);
  }
  EXPECT_TRUE(fs::is_empty(scratch.path));
  EXPECT_TRUE(fs::exists(others.path));
  EXPECT_FALSE(The<Preferences>().Has("anything"));
}

TEST_F(IOManagerTest, TheWalletCountsAndTells) {
  GameRun run(scratch.path);
  Grant(
      {{RewardKind::Gem, 5, GemEarnedSources::BonusBlock}, {RewardKind::Gem, 95, GemEarnedSources::RewardedAdWatched}});
  The<FinancialHelper>().UsePlayerGems(90, GemSinkSources::Energy);
  EXPECT_EQ(run.gems, "5 BonusBlock; 95 RewardedAdWatched; ");
  UserPref saved = *run.files.GetUserPref();
  // 5 and 95 make 100, less the 90 spent.
  EXPECT_EQ(saved.gems, 10);
  EXPECT_EQ(saved.gemSpent, 90);

  int sold = 0;
  // With 10 gems left, a price of 11 is refused and its callback never runs; 10 is paid and leaves
  // 0.
  for (int32_t price : {11, 10}) {
    EXPECT_EQ(Pay(price, GemSinkSources::Mask, [&] { ++sold; }), price == 10);
  }
  EXPECT_EQ(sold, 1);
  EXPECT_EQ(run.files.GetUserPref()->gems, 0);
}

TEST_F(IOManagerTest, NoGiftIsTooBig) {
  GameRun run(scratch.path);
  for (RewardKind kind : {RewardKind::Gem, RewardKind::Collector, RewardKind::Energy}) {
    // After 100, adding INT32_MAX would overflow 32 bits; the third gift then comes on top of a
    // full account. The sum must stop at the limit and not wrap into a negative number.
    for (int32_t amount : {100, INT32_MAX, INT32_MAX}) Grant({{kind, amount, GemEarnedSources::MailReward}});
  }
  EXPECT_EQ(run.records.userPref.gems, mostOfAnything);
  EXPECT_EQ(run.records.gameBoosters.Find(BoosterName::CleanColor)->count, mostOfAnything);
  EXPECT_GE(run.records.userPref.NumEnergy(), mostOfAnything);
}

}  // namespace
}  // namespace tumbro
