/*
 * Checks that whole files are written and read back, where the game's data folder lies and who may
 * enter it. WriteWhole, WriteBeside and ReadFile return an error that counts as true, so
 * ASSERT_FALSE there means success. The tests of the data folder change environment variables,
 * which the whole process shares, and make a new Folders after a change to see its effect.
 */
#include "platform/files/Folders.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

TEST(Folders, AWriteMakesItsFolderAndReplacesTheWholeFile) {
  ScratchFolder scratch;
  fs::path path = scratch.path / "new" / "save.gd";
  // The length is given because a plain literal would end at its zero byte, with 5 bytes instead
  // of 10.
  std::string bytes("first\0part", 10);
  ASSERT_FALSE(WriteWhole(path, bytes));
  ASSERT_FALSE(WriteWhole(path, "2nd"));
  std::string read = "old";
  ASSERT_FALSE(ReadFile(path, read));
  EXPECT_EQ(read, "2nd");
  EXPECT_EQ(std::distance(fs::directory_iterator(path.parent_path()), {}), 1) << "nothing is left lying about";
}

TEST(Folders, AFailedWriteIsReportedAndHarmsNothing) {
  ScratchFolder scratch;
  fs::path path = scratch.path / std::string(255, 's');  // what is to stand beside it has too long a name
  std::ofstream(path) << "kept";
  // The leftover shares its bytes with the kept file, so emptying it in place rather than putting
  // a new file there would wipe "kept" too.
  fs::create_hard_link(path, scratch.path / "save.bk.new");  // left by a kill
  ASSERT_FALSE(WriteBeside(scratch.path / "save.bk", "another"));
  EXPECT_TRUE(WriteWhole(path, "lost"));
  std::string read;
  ASSERT_FALSE(ReadFile(path, read));
  EXPECT_EQ(read, "kept");
  EXPECT_TRUE(WriteWhole(path / "under a file", "x"));
  EXPECT_EQ(ReadFile(scratch.path / "none", read), std::errc::no_such_file_or_directory);
  EXPECT_TRUE(ReadFile(scratch.path, read)) << "a folder has no bytes";
}

TEST(Folders, TheDataFolderFollowsTheDesktopsSetting) {
  const char* before = std::getenv("XDG_DATA_HOME");
  // Copied at once, since a later setenv may invalidate the pointer that getenv gave.
  std::string kept = before ? before : "";
  setenv("XDG_DATA_HOME", "/somewhere/data", 1);
  EXPECT_EQ(Folders().data, "/somewhere/data/tumbro");
  unsetenv("XDG_DATA_HOME");
  EXPECT_EQ(Folders().data, fs::path(std::getenv("HOME")) / ".local/share/tumbro");
  std::string home = std::getenv("HOME");
  unsetenv("HOME");
  EXPECT_TRUE(Folders().data.is_absolute()) << "a service's environment has no home, the user has";
  setenv("HOME", home.c_str(), 1);
  if (before) setenv("XDG_DATA_HOME", kept.c_str(), 1);
}

TEST(Folders, APlayersFolderIsHisAlone) {
  ScratchFolder scratch;
  ASSERT_EQ(setenv("XDG_DATA_HOME", scratch.path.c_str(), 1), 0);
  fs::path old = scratch.path / "tumbro", shared = scratch.path / "shared";
  // The mask drops bits such as set-group-id, which a new folder can inherit from its parent.
  auto rights = [](const fs::path& folder) { return fs::status(folder).permissions() & fs::perms::all; };
  fs::create_directory(old);
  // Set separately, because the rights of a newly created folder depend on the umask.
  fs::permissions(old, fs::perms(0755));
  for (const fs::path& folder : {old, scratch.path / "a" / "new"}) {
    MakePrivate(folder);
    EXPECT_EQ(rights(folder), fs::perms::owner_all) << folder;
  }
  fs::create_directory(shared);
  fs::permissions(shared, fs::perms(0755));
  MakePrivate(shared);
  EXPECT_EQ(rights(shared), fs::perms(0755)) << "it isn't the game's";
  unsetenv("XDG_DATA_HOME");
}

}  // namespace
}  // namespace tumbro
