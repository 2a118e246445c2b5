/*
 * Checks that saves survive the end of a game, whether orderly or by a kill, and that damaged
 * files don't spoil them. A Start is one run of the game on the folder: its saves go to the disk
 * later, and its end waits for them. Kill plays a run in a child process that stops without that
 * end, leaving just what the log holds. Read looks at the disk directly, while Found asks a new
 * run, which takes the log into account.
 */
#include "platform/files/FileSaver.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <functional>

#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/NoFiles.h"
#include "platform/files/SaveLog.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

struct Start {
  // Made first, so that the lookups in the constructor land in this run's own services; the folder
  // is set before the saver is made.
  Services services;
  FileSaver* saver;

  explicit Start(const fs::path& folder) {
    The<Folders>().data = folder;
    saver = &The<FileSaver>();
  }
  FileSaver* operator->() const { return saver; }
};

struct FileSaverTest : testing::Test {
  ScratchFolder scratch;
  fs::path path = scratch.path / "save.gd", backup = scratch.path / "save.bk", other = scratch.path / "other.gd";

  std::string Read(const fs::path& from) {
    std::string bytes;
    return ReadFile(from, bytes) ? "none" : bytes;
  }
  std::string Found(const fs::path& from) {  // by the next run
    std::string bytes;
    // The run lasts until the end of this statement and then finishes its writing, so what it
    // found in the log may be on the disk afterwards.
    return Start(scratch.path)->Read(from, bytes) ? "none" : bytes;
  }
  void Kill(const std::function<void(Start&)>& play) {
    pid_t game = fork();
    if (game == 0) {
      Start run(scratch.path);
      play(run);
      // Leaves without destructors, so the saver gets no chance to finish.
      _exit(0);
    }
    waitpid(game, nullptr, 0);
  }
  static void Put(const fs::path& to, std::string_view bytes) { ASSERT_FALSE(WriteWhole(to, bytes)); }
};

TEST_F(FileSaverTest, ItsEndWaitsForTheDisk) {
  {
    Start run(scratch.path);
    for (const char* bytes : {"1", "2", "3"}) {
      ASSERT_FALSE(run->Save(path, bytes, backup));
      EXPECT_TRUE(run->Exists(path));
      // Puts "2" on the disk, so that it is the version "3" turns into the backup.
      if (*bytes == '2') run->Wait();
    }
  }
  EXPECT_EQ(Read(path), "3");
  EXPECT_EQ(Read(backup), "2");
}

TEST_F(FileSaverTest, OnlyASoundVersionBecomesTheBackup) {
  struct Case {
    const char* name;
    std::function<void(FileSaver&)> before;
    // What the backup holds after "3" was saved, with "2" in the file and "1" in the backup
    // before.
    const char* backup;
  };
  const Case cases[] = {
      {"was read",
       [&](FileSaver& saver) {
         std::string bytes;
         ASSERT_FALSE(saver.Read(path, bytes));
       },
       "2"},
      {"was never read", [](FileSaver&) {}, "1"},
      {"was damaged since",
       [&](FileSaver& saver) {
         std::string bytes;
         ASSERT_FALSE(saver.Read(path, bytes));
         // Written past the saver, so the file no longer holds what the saver has read.
         Put(path, "damaged");
       },
       "1"},
      {"was deleted",
       [&](FileSaver& saver) {
         std::string bytes;
         ASSERT_FALSE(saver.Read(path, bytes));
         ASSERT_FALSE(saver.Delete(path));
         ASSERT_FALSE(saver.Save(path, "new", backup));
       },
       "1"},
  };
  for (const Case& each : cases) {
    Put(path, "2");
    Put(backup, "1");
    {
      Start run(scratch.path);
      each.before(*run.saver);
      ASSERT_FALSE(run->Save(path, "3", backup));
    }
    EXPECT_EQ(Read(path), "3") << each.name;
    EXPECT_EQ(Read(backup), each.backup) << each.name;
  }
}

TEST_F(FileSaverTest, WhatIsDeletedNeverComesBack) {
  Start run(scratch.path);
  for (int i = 0; i < 20; i++) {
    ASSERT_FALSE(run->Save(path, "x"));
    // From 49 to 54.7 milliseconds over the 20 rounds, so that some deletions meet the write
    // before, during and after it.
    std::this_thread::sleep_for(std::chrono::microseconds(49'000 + i * 300));  // about when it goes to the disk
    ASSERT_FALSE(run->Delete(path));
    for (int look = 0; look < 100; look++) ASSERT_FALSE(run->Exists(path));
  }
  run->Wait();
  EXPECT_EQ(Read(path), "none");
}

TEST_F(FileSaverTest, ABackupCopiedOverAKilledGameIsThereWhole) {
  ScratchFolder kept;
  Kill([&](Start& run) {
    for (const fs::path& file : {path, other}) ASSERT_FALSE(run->Save(file, "old"));
    run->Wait();
  });
  auto copy = [](const fs::path& from, const fs::path& to) {
    fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
  };
  copy(scratch.path, kept.path);
  Kill([&](Start& run) {
    // Not waited for, so the new text is in the log while the file still has the old one.
    for (int save = 0; save < 9; ++save) ASSERT_FALSE(run->Save(path, "new"));
  });
  EXPECT_EQ(Read(path), "old") << "the log has it";
  // Overwrites what both folders have but removes nothing, so files that only the killed game left
  // stay beside the copy. They must not win over it.
  copy(kept.path, scratch.path);
  EXPECT_EQ(Found(path) + Found(other), "oldold");
}

TEST_F(FileSaverTest, AKilledGamesSavesCountBeforeDamagedFiles) {
  Put(path, "1");
  Kill([&](Start& run) { ASSERT_FALSE(run->Save(path, "2", backup)); });
  Put(path, "damaged");
  EXPECT_EQ(Found(path), "2");
  EXPECT_EQ(Read(path), "2");
  // The damaged text must not become a backup when the log's version replaces it.
  EXPECT_EQ(Read(backup), "none");
}

TEST_F(FileSaverTest, WhatCantBeReadIsPutAsideAndSavedAnew) {
  const std::pair<const char*, std::function<void(const fs::path&)>> cases[] = {
      {"save.gd", [](auto& path) { fs::create_directory(path); }},
      {"latest.gd", [](auto& path) { mkfifo(path.c_str(), 0600); }},
      {"latest.bk", [](auto& path) { fs::create_symlink("/dev/zero", path); }},
  };
  for (const auto& [name, put] : cases) {
    fs::path bad = scratch.path / name;
    fs::remove(bad);
    put(bad);
    // The first run finds nothing and saves; the second must find that save, so the bad file can't
    // be in the way any more.
    for (const char* start : {"none", "new"}) {
      std::string bytes;
      Start run(scratch.path);
      EXPECT_EQ(run->Read(path, bytes) ? "none" : bytes, start) << name;
      EXPECT_FALSE(run->Save(path, "new"));
    }
    EXPECT_TRUE(fs::exists(bad += ".unreadable")) << name;
    fs::remove(path);
  }
  for (char inner : {'\x81', '\x7f'}) {  // lists in lists, texts in texts: a parser would call itself as often
    std::string log(300'000, inner);
    uint64_t sum = Checksum(log);
    // The right checksum goes in front, so the log passes as undamaged and gets as far as the
    // parser.
    Put(scratch.path / "latest.gd", std::string(reinterpret_cast<char*>(&sum), sizeof sum) + log);
    EXPECT_EQ(Found(path), "none");
  }
  // The pipe above was the first latest.gd put aside and the two logs came after it, so the
  // numbers keep them apart.
  EXPECT_TRUE(fs::exists(scratch.path / "latest.gd.unreadable3"));
}

TEST_F(FileSaverTest, WhereNothingCanBeReadAllStaysAsItIs) {
  Put(path, "sound");
  {
    Start run(scratch.path);
    std::string bytes;
    {
      // Ends before the save below, which is still refused: after a failed read this run can't
      // know what the file holds, so it mustn't replace it.
      NoFiles busy;
      EXPECT_TRUE(run->Read(path, bytes));
    }
    EXPECT_TRUE(run->Save(path, "new"));
    EXPECT_FALSE(run->Read(path, bytes));
    EXPECT_EQ(bytes, "new") << "as long as it runs";
    run->TryAgain();
    EXPECT_TRUE(run->Fails());
  }
  EXPECT_EQ(Found(path), "sound");
}

}  // namespace
}  // namespace tumbro
