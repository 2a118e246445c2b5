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

// Somebody else's folder, to play on with.
TEST(AllOrNothingTest, ALogChangesNothingOutsideItsFolder) {
  ScratchFolder folder;
  std::filesystem::path inner = folder.path / "player", diary = folder.path / "diary";
  ASSERT_FALSE(WriteWhole(diary, "dear"));
  for (const std::string& name : {std::string("../diary"), std::string(".."), std::string("..\0", 3)}) {
    ASSERT_FALSE(WriteWhole(inner / "latest.gd", WriteSaveLog({1, {{name, {}}}})));  // to be deleted
    Start next(inner);
    The<FileSaver>().Wait();
    EXPECT_TRUE(std::filesystem::exists(diary)) << name;
  }
}

}  // namespace
}  // namespace tumbro
