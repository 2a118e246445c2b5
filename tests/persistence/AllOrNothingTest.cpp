#include "persistence/AllOrNothing.h"

#include <gtest/gtest.h>
#include <sys/wait.h>

#include <chrono>
#include <csignal>
#include <stdexcept>
#include <thread>
#include <utility>

#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/RunningGame.h"
#include "persistence/ShamoManager.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"
#include "platform/files/SaveLog.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

// One start of the game.
struct Start {
  Services services;
  UserPref& player = Player();
  Booster* smasher = nullptr;

  explicit Start(const std::filesystem::path& folder) {
    The<Folders>().data = folder;
    The<IOManager>().LoadPlayerRecords();
    smasher = The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanBoard);
  }
  void GiveAlone() {
    Grant({{RewardKind::Gem, 1, GemEarnedSources::MailReward}, {RewardKind::Smasher, 1, GemEarnedSources::MailReward}});
  }
  // A game that is saved with every second gift and ends with the others.
  void Give() {
    AllOrNothing whole;
    GiveAlone();
    if (player.gems % 2 == 0) return The<IOManager>().ResetGameInProgress();
    GameInProgress game;
    game.currentLevelNo = 1;
    game.currentScore = player.gems;
    game.boardMatrix.assign(10, std::vector<int32_t>(8));
    The<IOManager>().SaveGameProgress(game);
  }
};

// A game that gives without end, in a process of its own, and tells of each gift.
class GivingGame {
 public:
  GivingGame(const std::filesystem::path& folder, bool alone) {
    int ends[2];
    if (pipe(ends)) throw std::runtime_error("no pipe");
    process_ = fork();
    if (process_ == 0) {
      Start run(folder);
      do {
        alone ? run.GiveAlone() : run.Give();
      } while (write(ends[1], "", 1) == 1);
      _exit(1);
    }
    close(ends[1]);
    gifts_ = ends[0];
  }
  // Killed in the midst of the next one, when so much of the time has passed that one takes here.
  void KillAfter(int gifts, double share) {
    using Clock = std::chrono::steady_clock;
    Clock::time_point before, last = Clock::now();
    for (char gift; gifts > 0; --gifts) {
      ASSERT_EQ(read(gifts_, &gift, 1), 1);
      before = std::exchange(last, Clock::now());
    }
    std::this_thread::sleep_for((last - before) * share);
    ::kill(process_, SIGKILL);
    waitpid(process_, nullptr, 0);
    close(gifts_);
  }

 private:
  pid_t process_;
  int gifts_;
};

TEST(AllOrNothingTest, AKillBetweenTwoFilesLosesNothingAndDoublesNothing) {
  ScratchFolder folder;
  int32_t smashers = Start(folder.path).smasher->count, last = 0;
  for (int kill = 0; kill < 90; ++kill) {
    bool alone = kill >= 60;
    int gifts = kill % 6 ? 2 + kill % 7 : 60;  // after many, files are also on their way to the disk
    GivingGame(folder.path, alone).KillAfter(gifts, kill % 30 / 30.);
    if (HasFatalFailure()) return;
    last += gifts;

    Start next(folder.path);
    int32_t gems = next.player.gems;
    ASSERT_GE(gems, last);
    ASSERT_EQ(next.smasher->count - smashers, gems) << "at kill " << kill;
    const GameInProgress* saved = The<IOManager>().SavedGame();
    if (!alone) {
      ASSERT_EQ(saved ? saved->currentScore : 0, gems % 2 ? gems : 0) << "at kill " << kill;
    }
    last = gems;
  }
  Start(folder.path).GiveAlone();
  EXPECT_EQ(Start(folder.path).player.gems, last + 1) << "nothing is undone that was whole";
}

TEST(AllOrNothingTest, AFileThatCantBeReadHalvesNoPurchase) {
  ScratchFolder folder;
  std::filesystem::path boosters = folder.path / "boosterStatus.gd", aside = folder.path / "aside";
  Start(folder.path).GiveAlone();
  std::filesystem::rename(boosters, aside);
  std::filesystem::create_directory(boosters);
  {
    Start next(folder.path);
    EXPECT_TRUE(Pay(1, GemSinkSources::Mask, [] { Grant({{RewardKind::Smasher, 1, GemEarnedSources::MailReward}}); }));
    EXPECT_TRUE(The<FileSaver>().Fails());
  }
  std::filesystem::remove(boosters);
  std::filesystem::rename(aside, boosters);
  EXPECT_EQ(Start(folder.path).player.gems, 1);
}

struct ShamoWallet : ShamoManager {
  bool isFilledAgain = false;
  void LoadShamoDuringGameAndSpent() override { isFilledAgain = true; }
};

// All that was there, and all that was earned and bought meanwhile.
TEST(AllOrNothingTest, AFileThatCanBeReadAgainCostsNothing) {
  for (const char* name : {"userPref.gd", "boosterStatus.gd", "cardCollectionPlayerDataFile.gd", "savedGameData.gd"}) {
    ScratchFolder folder;
    std::filesystem::path file = folder.path / name, aside = folder.path / "aside";
    int32_t smashers = Start(folder.path).smasher->count;
    for (int gift = 0; gift < 3; ++gift) Start(folder.path).Give();
    std::filesystem::rename(file, aside);
    std::filesystem::create_directory(file);
    {
      Start run(folder.path);
      auto* wallet = new ShamoWallet;
      run.services.Replace<ShamoManager>(std::unique_ptr<ShamoManager>(wallet));
      The<IOManager>().LoadGameInProgress();
      for (int gift = 0; gift < 5; ++gift) run.GiveAlone();
      EXPECT_TRUE(Pay(1, GemSinkSources::Mask, [&] { run.GiveAlone(); }));
      The<FileSaver>().TryAgain();
      EXPECT_TRUE(The<FileSaver>().Fails());
      std::filesystem::remove(file);
      std::filesystem::rename(aside, file);
      The<FileSaver>().TryAgain();
      EXPECT_FALSE(The<FileSaver>().Fails()) << name;
      EXPECT_EQ(wallet->isFilledAgain, file.stem() == "userPref");
    }
    Start next(folder.path);
    EXPECT_EQ(next.player.gems, 3 + 5) << name;
    EXPECT_EQ(next.smasher->count - smashers, 3 + 6) << name;
    EXPECT_TRUE(The<IOManager>().SavedGame()) << name;
  }
}

TEST(AllOrNothingTest, AVillageThatCanBeReadAgainCutsNoGameShort) {
  struct Game : RunningGame {
    bool left = false;
    void TakeNewRecords() override { left = true; }
  };
  ScratchFolder folder;
  std::filesystem::path file = folder.path / "TribeData.gd", aside = folder.path / "aside";
  for (float amplifier : {1.f, 2.f}) {
    Start run(folder.path);
    The<PlayerRecords>().tribe.floatData[0] = amplifier;
    The<IOManager>().SaveTribeData(The<PlayerRecords>().tribe, false, false);
  }
  std::filesystem::rename(file, aside);
  std::filesystem::create_directory(file);
  Start run(folder.path);
  auto* game = new Game;
  run.services.Replace<RunningGame>(std::unique_ptr<RunningGame>(game));
  std::filesystem::remove(file);
  std::filesystem::rename(aside, file);
  The<FileSaver>().TryAgain();
  EXPECT_EQ(The<PlayerRecords>().tribe.floatData[0], 2);
  EXPECT_FALSE(game->left);
}

// Somebody else's folder, to play on with.
TEST(AllOrNothingTest, ALogChangesNothingOutsideItsFolder) {
  ScratchFolder folder;
  std::filesystem::path inner = folder.path / "player", diary = folder.path / "diary";
  ASSERT_FALSE(WriteWhole(diary, "dear"));
  ASSERT_FALSE(WriteWhole(inner / "latest.gd", WriteSaveLog({{"../diary"}})));  // to be deleted
  Start next(inner);
  The<FileSaver>().Wait();
  EXPECT_TRUE(std::filesystem::exists(diary));
}

}  // namespace
}  // namespace tumbro
