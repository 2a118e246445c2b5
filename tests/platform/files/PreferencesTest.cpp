/*
 * Checks that preferences survive a restart, a damaged file, a file that can't be opened and a
 * deletion. Each Run makes new Services over the same scratch folder, so what one Run finds can
 * come from an earlier one through the disk only. Damage cuts a file short between two Runs to
 * stand for a broken save.
 */
#include "platform/files/Preferences.h"

#include <gtest/gtest.h>

#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"
#include "platform/files/NoFiles.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

struct PreferencesTest : testing::Test {
  // What the next start of the game finds.
  template <class F>
  void Run(F use) {
    Services services;
    // Has to come before the first use of Preferences, so that it works in the scratch folder and
    // not in the player's.
    The<Folders>().data = scratch.path;
    use(The<Preferences>());
  }
  void Damage(const char* file) { ASSERT_FALSE(WriteWhole(scratch.path / file, "{\"gems\": 1")); }

  ScratchFolder scratch;
};

TEST_F(PreferencesTest, SavedValuesComeBackAsTheyWere) {
  Run([](Preferences& preferences) {
    // The smallest int is written as a difference because 2147483648 doesn't fit an int.
    preferences.SetInt("score", -2147483647 - 1);
    preferences.SetFloat("volume", .1f);
    preferences.SetFloat("whole", 2);
    preferences.SetBool("seen", true);
    preferences.SetText("name", "Büşra \"x\"\n");
    preferences.SetInt("gone", 1);
    preferences.Delete("gone");
    EXPECT_TRUE(preferences.Save());
    // Set after the save, so the next Run must not find it.
    preferences.SetInt("unsaved", 1);
  });
  Run([](Preferences& preferences) {
    EXPECT_EQ(preferences.GetInt("score"), -2147483647 - 1);
    EXPECT_EQ(preferences.GetFloat("volume"), .1f);
    EXPECT_EQ(preferences.GetFloat("whole"), 2);
    EXPECT_TRUE(preferences.GetBool("seen"));
    EXPECT_EQ(preferences.GetText("name"), "Büşra \"x\"\n");
    EXPECT_FALSE(preferences.Has("gone"));
    EXPECT_FALSE(preferences.Has("unsaved"));
    EXPECT_EQ(preferences.GetInt("name"), 0) << "of another kind";
    EXPECT_EQ(preferences.GetInt("none", 7), 7);
  });
}

TEST_F(PreferencesTest, ADamagedFileGivesTheSaveBeforeAndKeepsItsBackup) {
  Run([](Preferences& preferences) {
    for (int gems : {1, 2, 3}) {
      preferences.SetInt("gems", gems);
      preferences.Save();
      // Lets each save finish before the next, so that the file ends with 3 and the backup with 2.
      The<FileSaver>().Wait();
    }
  });
  Damage("preferences.json");
  Run([](Preferences& preferences) {
    EXPECT_EQ(preferences.GetInt("gems"), 2);
    // Saves what came from the backup while the main file is still damaged. If that file were now
    // made the backup, the next damage would leave nothing to read, and the 2 below would be lost.
    preferences.Save();
  });
  Damage("preferences.json");
  Run([](Preferences& preferences) { EXPECT_EQ(preferences.GetInt("gems"), 2); });
  Damage("preferences.backup.json");
  Run([](Preferences& preferences) {
    EXPECT_FALSE(preferences.Has("gems"));
    // With both files damaged it starts empty, but can still save.
    preferences.SetInt("gems", 5);
    EXPECT_TRUE(preferences.Save());
  });
  Run([](Preferences& preferences) { EXPECT_EQ(preferences.GetInt("gems"), 5); });
}

TEST_F(PreferencesTest, AFileThatCantBeOpenedStaysAsItIs) {
  Run([](Preferences& preferences) {
    preferences.SetInt("gems", 5);
    preferences.Save();
  });
  {
    Services services;
    The<Folders>().data = scratch.path;
    {
      // Preferences is first used while no file opens, which is why this block doesn't go through
      // Run.
      NoFiles busy;
      EXPECT_FALSE(The<Preferences>().Has("gems"));
    }
    The<Preferences>().SetInt("gems", 1);
    // Saving is refused because the old values were not read; otherwise the 1 would replace the 5
    // on disk.
    EXPECT_FALSE(The<Preferences>().Save());
  }
  Run([](Preferences& preferences) { EXPECT_EQ(preferences.GetInt("gems"), 5); });
}

TEST_F(PreferencesTest, DeletingAllLeavesNoCopyBehind) {
  Run([](Preferences& preferences) {
    preferences.SetText("user", "secret");
    preferences.Save();
    // The second save puts the secret into the backup as well, so that deleting has two copies to
    // deal with.
    preferences.SetInt("more", 1);
    preferences.Save();
    preferences.DeleteAll();
    preferences.Save();
  });
  for (auto& file : std::filesystem::directory_iterator(scratch.path)) {
    std::string bytes;
    ASSERT_FALSE(ReadFile(file.path(), bytes));
    EXPECT_EQ(bytes.find("secret"), bytes.npos) << file.path();
  }
}

}  // namespace
}  // namespace tumbro
