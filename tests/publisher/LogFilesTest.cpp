/*
 * Runs the log files through several starts of the game against a local test server. A run writes
 * a log of its own and deals with those that earlier runs left in the same folder: they are
 * uploaded and removed, or kept when that fails. The tests put old files there or call Run more
 * than once, then look at what remains and at what the log says about the uploads.
 */
#include "publisher/logs/LogFiles.h"

#include <cstdlib>
#include <fstream>

#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/files/ScratchFolder.h"
#include "platform/network/TestServer.h"

namespace tumbro {
namespace {

struct Logs : testing::Test {
  TestServer server;
  ScratchFolder scratch;
  std::filesystem::path earlier = scratch.path / "Log/earlier.txt";

  // One start of the game. The services end with this call while the scratch folder stays, so the
  // next run finds the files of this one. The settings must be in place before Begin, and waiting
  // for an upload belongs inside then.
  void Run(const std::string& store, const std::function<void()>& then, bool keep = false) {
    Services services;
    The<Folders>().data = scratch.path;
    The<DeploymentSettings>().LogStoreUrl = store;
    The<DeploymentSettings>().KeepLogs = keep;
    Player().consentGiven = 1;
    LogFiles::Begin();
    then();
  }
  size_t Files() {
    std::error_code none;
    std::filesystem::directory_iterator files(scratch.path / "Log", none);
    return size_t(std::distance(begin(files), end(files)));
  }
};

TEST_F(Logs, GoToTheStoreOneRunLater) {
  std::filesystem::create_directories(earlier.parent_path());
  std::ofstream(earlier) << "what happened";
  Run(server.Setting("TimeSite") + "logs", [&] {
    LogError("trouble");
    // The old file is removed once it has been uploaded, so its absence is the sign to wait for.
    EXPECT_TRUE(WaitUntil([&] { return !std::filesystem::exists(earlier); }));
  });
  ASSERT_EQ(Files(), 1u);  // this run's
  std::string text;
  ASSERT_FALSE(ReadFile(std::filesystem::directory_iterator(scratch.path / "Log")->path(), text));
  EXPECT_NE(text.find("\ttrouble\n\ntest-publisher("), text.npos) << "and who called whom";
}

// His record is read after the log has begun.
TEST_F(Logs, AreNamedAfterThePlayerInTheStoreOnly) {
  std::string uploaded;
  // The log itself tells of an upload, and the name used in the store is read from that message.
  LogListener listener([&](LogLevel, std::string_view text) {
    if (text.find("succeeded") != text.npos) uploaded = text;
  });
  for (bool first : {true, false}) {
    Run(server.Setting("TimeSite") + "logs", [&] {
      Player().trelmGMUserId = "no7731";
      // The first run has nothing to upload yet. Its file goes out during the second, so only that
      // one waits.
      EXPECT_TRUE(first || WaitUntil([&] { return !uploaded.empty(); }));
    });
    for (auto& file : std::filesystem::directory_iterator(scratch.path / "Log")) {
      EXPECT_EQ(file.path().string().find("no7731"), std::string::npos);
    }
    // The bool becomes the number of seconds: one after the first run, none after the second.
    std::this_thread::sleep_for(std::chrono::seconds(first));  // or both runs had one file
  }
  EXPECT_NE(uploaded.find("_no7731_"), uploaded.npos) << uploaded;
}

TEST_F(Logs, StayWhenTheStoreIsAwayAndAreNotKeptWithoutOne) {
  Run("", [] {});
  EXPECT_EQ(Files(), 0u);
  Run(
      "", [] {}, true);
  EXPECT_EQ(Files(), 1u) << "unless somebody wants them here";
  std::filesystem::create_directories(earlier.parent_path());
  std::ofstream(earlier) << "what happened";
  std::string redirect = "curl -sf " + server.Setting("TimeSite") + "control -d '{\"status\": 302}' >/dev/null";
  ASSERT_EQ(std::system(redirect.c_str()), 0);
  // Nothing answers at the first address, and the second answers with a redirect. Both must count
  // as failures that leave the old file in place.
  for (const std::string& store : {std::string("http://127.0.0.1:1"), server.Setting("TimeSite") + "logs"}) {
    bool complained = false;
    LogListener listener(
        [&](LogLevel, std::string_view text) { complained |= text.find("/earlier.txt failed") != text.npos; });
    Run(store, [&] { EXPECT_TRUE(WaitUntil([&] { return complained; })) << store; });
    EXPECT_TRUE(std::filesystem::exists(earlier)) << store;
  }
  // These come on top of what the runs above left, and the next run must bring the folder down to
  // 21 files in all.
  for (int i = 0; i < 30; ++i) std::ofstream(earlier.parent_path() / (std::to_string(i) + ".txt")) << "long ago";
  Run("http://127.0.0.1:1", [] {});
  EXPECT_EQ(Files(), 21u) << "of many runs only the last";
}

TEST_F(Logs, TellNothingOfADeletedPlayer) {
  std::filesystem::create_directories(earlier.parent_path());
  for (const char* name : {"a.txt", "b.txt"}) std::ofstream(earlier.parent_path() / name) << "who it was";
  Run("http://127.0.0.1:1", [&] {
    LogInfo("who it is");
    // Everything logged before this point must vanish, in old files and in the current one, while
    // logging goes on after it.
    The<PlayerNews>().accountDeleting.Raise();
    LogInfo("gone");
  });
  std::string all, text;
  for (auto& file : std::filesystem::directory_iterator(scratch.path / "Log")) {
    ASSERT_FALSE(ReadFile(file.path(), text));
    all += text;
  }
  // The search text fits both "who it was" and "who it is", so one check covers the old files and
  // this run.
  EXPECT_EQ(all.find("who it"), all.npos) << all;
  EXPECT_NE(all.find("gone"), all.npos);
}

}  // namespace
}  // namespace tumbro
