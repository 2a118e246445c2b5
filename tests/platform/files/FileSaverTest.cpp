#include "platform/files/FileSaver.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/files/Folders.h"
#include "platform/files/SaveLog.h"
#include "platform/files/ScratchFolder.h"

namespace {
std::string fromTomorrow;  // a file placed before the clock was turned back
}

extern "C" int stat(const char* path, struct stat* file) noexcept {
  int error = fstatat(AT_FDCWD, path, file, 0);
  if (path == fromTomorrow) file->st_ctim.tv_sec += 24 * 3600;
  return error;
}

namespace tumbro {
namespace {

namespace fs = std::filesystem;

bool IsSound(std::string_view bytes) {
  return bytes != "damaged";
}

struct FileSaverTest : testing::Test {
  ScratchFolder scratch;
  fs::path path = scratch.path / "save.gd", backup = scratch.path / "save.bk";

  std::string Read(const fs::path& from) {
    std::string bytes;
    return ReadFile(from, bytes) ? "none" : bytes;
  }
  size_t Files() { return size_t(std::distance(fs::directory_iterator(scratch.path), {})); }
};

TEST_F(FileSaverTest, ItsEndWaitsForTheDisk) {
  {
    FileSaver saver;
    for (const char* bytes : {"1", "2", "3"}) {
      ASSERT_FALSE(saver.Save(path, bytes, {backup, IsSound}));
      EXPECT_TRUE(saver.Exists(path));
    }
  }
  EXPECT_EQ(Read(path), "3");
  EXPECT_EQ(Read(backup), "2");
  EXPECT_EQ(Files(), 2u);
}

TEST_F(FileSaverTest, OnlyASoundVersionBecomesTheBackup) {
  for (const char* bytes : {"1", "damaged", "3"}) {
    FileSaver saver;
    ASSERT_FALSE(saver.Save(path, bytes, {backup, IsSound}));
  }
  EXPECT_EQ(Read(backup), "1");
}

TEST_F(FileSaverTest, WhatIsDeletedNeverComesBack) {
  FileSaver saver;
  for (int i = 0; i < 20; i++) {
    ASSERT_FALSE(saver.Save(path, "x", {}));
    std::this_thread::sleep_for(std::chrono::microseconds(49'000 + i * 300));  // about when it goes to the disk
    ASSERT_FALSE(saver.Delete(path));
    for (int look = 0; look < 100; look++) ASSERT_FALSE(saver.Exists(path));
  }
  saver.Wait();
  EXPECT_EQ(Files(), 0u);

  fs::create_directory(FileSaver::Latest(path));  // in the way
  EXPECT_TRUE(saver.Save(path, "refused", {}));
  ASSERT_FALSE(saver.Delete(path));
  EXPECT_FALSE(saver.Fails());
  fs::remove(FileSaver::Latest(path));
  ASSERT_FALSE(saver.Save(backup, "x", {}));
  saver.Wait();
  EXPECT_EQ(Files(), 1u);
}

TEST_F(FileSaverTest, AKilledGamesLogDoesntUndoWhatSomebodyHasPutThereSince) {
  fs::path gems = path, goods = scratch.path / "goods.gd";
  auto save = [&](const char* left, const char* bought) {
    FileSaver saver;
    saver.BeginWhole();
    EXPECT_FALSE(saver.Save(gems, left, {}));
    EXPECT_FALSE(saver.Save(goods, bought, {}));
    saver.EndWhole();
    if (*bought == '1') _exit(0);  // killed
  };
  auto put = [](const fs::path& to, const char* bytes) { EXPECT_FALSE(WriteWhole(to, bytes)); };
  struct Case {
    const char* name;
    std::function<void()> since;
    std::string gems, goods;
  };
  const Case cases[] = {
      {"nothing", [] {}, "380", "1"},
      {"nothing, and the clock was ahead", [] {}, "380", "1"},
      {"an older folder", [&] { put(gems, "700"), put(goods, "0"); }, "700", "0"},
      {"a file that looks as before", [&] { put(gems, "500"); }, "500", "1"},
      {"a gap", [&] { fs::remove(gems); }, "380", "1"},
  };
  for (const Case& each : cases) {
    fromTomorrow = std::string_view(each.name).ends_with("ahead") ? goods : "";
    save("500", "0");
    pid_t killed = fork();
    if (killed == 0) save("380", "1");
    waitpid(killed, nullptr, 0);
    ASSERT_TRUE(fs::exists(FileSaver::Latest(path)));
    std::this_thread::sleep_for(std::chrono::milliseconds(20));  // files' times are coarse
    each.since();
    std::string read;
    for (int start = 0; start < 2; ++start) {
      FileSaver saver;
      EXPECT_FALSE(saver.Read(gems, read));
      EXPECT_EQ(read, each.gems) << each.name;
      saver.Resume(gems, {});
      EXPECT_FALSE(saver.Read(goods, read));
      EXPECT_EQ(read, each.goods) << each.name;
    }
  }
}

TEST_F(FileSaverTest, LogsOfEarlierVersionsStillCount) {
  auto number = [](uint64_t value) { return std::string(reinterpret_cast<const char*>(&value), sizeof value); };
  std::string log = '\0' + number(7) + "save.gd" + number(3) + "new";
  ASSERT_FALSE(WriteWhole(path, "old"));
  ASSERT_FALSE(WriteWhole(FileSaver::Latest(path), number(Fingerprint(log)) + log));
  std::string read;
  EXPECT_FALSE(FileSaver().Read(path, read));
  EXPECT_EQ(read, "new");
}

TEST_F(FileSaverTest, WhatCantBeReadIsKeptWithAllThatBelongsToIt) {
  {
    FileSaver saver;
    ASSERT_FALSE(saver.Save(path, "sound", {}));
    saver.LeaveAlone(path, make_error_code(std::errc::io_error));
    EXPECT_TRUE(saver.Save(path, "new", {}));
    EXPECT_TRUE(saver.Save(backup, "new", {}));
    EXPECT_TRUE(saver.Delete(path));
    fs::remove(scratch.path / "unsaved.gd");
    saver.BeginWhole();
    saver.EndWhole();  // as in each frame of a timed game
    EXPECT_FALSE(fs::exists(scratch.path / "unsaved.gd")) << "written again for nothing";
  }
  EXPECT_EQ(Read(path), "sound");
  EXPECT_EQ(Files(), 1u);
}

// A directory stands for it: that can't be read either.
TEST_F(FileSaverTest, WhatTwoStartsCantReadIsPutAside) {
  fs::path gems = path, goods = scratch.path / "goods.gd", kept = scratch.path / "kept";
  struct Case {
    const char* name;
    std::function<void()> since;
    std::string gems, goods;
    bool isAside = false;
  };
  const Case cases[] = {
      {"still unreadable", [] {}, "380", "1", true},
      {"gone", [&] { fs::remove(goods); }, "380", "1"},
      {"there again", [&] { fs::remove(goods), fs::rename(kept, goods); }, "500", "40"},
  };
  for (const Case& each : cases) {
    ASSERT_FALSE(WriteWhole(gems, "500"));
    ASSERT_FALSE(WriteWhole(kept, "40"));
    fs::remove(goods);
    fs::create_directory(goods);
    std::string read;
    {
      FileSaver saver;
      saver.LeaveAlone(goods, saver.Read(goods, read));
      saver.BeginWhole();
      EXPECT_TRUE(saver.Fails());
      EXPECT_FALSE(saver.Save(gems, "380", {}));
      EXPECT_FALSE(saver.Save(goods, "1", {}));
      saver.EndWhole();
    }
    EXPECT_EQ(Read(gems), "500") << each.name;
    each.since();
    for (int start = 0; start < 2; ++start) {
      FileSaver saver;
      EXPECT_FALSE(saver.Read(gems, read));
      EXPECT_EQ(read, each.gems) << each.name;
      EXPECT_FALSE(saver.Read(goods, read));
      EXPECT_EQ(read, each.goods) << each.name;
      EXPECT_EQ(saver.HasPutAside(goods), each.isAside && start == 0) << each.name;
    }
    EXPECT_EQ(fs::remove(goods.string() + ".unreadable"), each.isAside) << each.name;
    EXPECT_FALSE(fs::exists(scratch.path / "unsaved.gd"));
  }
}

}  // namespace
}  // namespace tumbro
