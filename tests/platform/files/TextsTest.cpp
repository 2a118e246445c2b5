/*
 * Checks how texts are found by key in the files of a language, with English standing in for what
 * is missing. SetUp writes a small English and a smaller German file before a test asks for Texts.
 * The tests then switch languages, list the ones offered and derive one from the device's setting.
 */
#include "platform/files/Texts.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

struct TextsTest : testing::Test {
  void SetUp() override {
    // Keeps the language of the machine that runs the tests out of the results.
    setenv("LC_ALL", "C", 1);
    The<Folders>().content = scratch.path;
    // Mixes a note, both kinds of line ends, a key without blanks around its sign, a line without
    // a sign and an escaped line break.
    ASSERT_FALSE(WriteWhole(scratch.path / "texts/English.txt",
                            "# note\ntxt_Level = Level\r\ntxt_Gems={0} gems = {1}\n\nbroken\ntxt_Two = a\\nb"));
    // The file begins with a UTF-8 byte order mark, which must not become part of the first key.
    // The empty txt_Two counts as missing.
    ASSERT_FALSE(WriteWhole(scratch.path / "texts/German.txt", "\xEF\xBB\xBFtxt_Level = Stufe\ntxt_Two ="));
  }

  // Declared before the services, so the folder is removed after they are gone.
  ScratchFolder scratch;
  Services services;
};

TEST_F(TextsTest, AMissingTextIsEnglishAndThenItsKey) {
  The<Texts>().SetLanguage("German");
  EXPECT_EQ(Texts::Get("txt_Level"), "Stufe");
  EXPECT_EQ(Texts::Get("txt_Two"), "a\nb");
  EXPECT_EQ(Texts::Get("txt_None"), "txt_None");
  // The text comes from English, but the number keeps the German mark. The line is split at its
  // first equals sign, so the second stays in the text.
  EXPECT_EQ(Texts::Format("txt_Gems", 1500, "joy"), "1.500 gems = joy");
  // A name that is really a path must not reach a file, even though this one would lead to an
  // existing text.
  for (auto name : {"Atlantean", "../texts/German"}) {
    The<Texts>().SetLanguage(name);
    EXPECT_EQ(The<Texts>().Language(), "English");
    EXPECT_EQ(Texts::Get("txt_Level"), "Level");
  }
}

TEST_F(TextsTest, LanguagesThatLackMoreThanFewTextsArentOffered) {
  std::string texts;
  for (int i = 1; i <= 20; ++i) texts += "txt_" + std::to_string(i) + " = " + std::to_string(i) + '\n';
  ASSERT_FALSE(WriteWhole(scratch.path / "texts/English.txt", texts + "txt_New = new"));
  // Danish lacks just txt_New, one of 21.
  ASSERT_FALSE(WriteWhole(scratch.path / "texts/Danish.txt", texts + "txt_LanguageName = Dansk"));
  std::string offered;
  for (auto& language : The<Texts>().Languages()) offered += language.name + ' ' + language.ownName + ',';
  EXPECT_EQ(offered, "English ,Danish Dansk,");  // the German ones lack nearly all
}

TEST_F(TextsTest, EachChangeOfLanguageIsTold) {
  int heard = 0;
  The<Texts>().languageChanged.Add([&] { ++heard; });
  The<Texts>().SetLanguage("German");
  // Choosing the current language again is no change.
  The<Texts>().SetLanguage("German");
  EXPECT_EQ(heard, 1);
}

TEST_F(TextsTest, TheDeviceTellsItsLanguage) {
  struct Case {
    const char* setting;
    const char* language;
  };
  // A script in the setting decides for Chinese, as in zh_Hans_HK. The code fil must not be cut to
  // fi, which is Finnish.
  for (const Case& c : std::initializer_list<Case>{{"de_AT.UTF-8", "German"},
                                                   {"zh_CN.UTF-8", "ChineseSimplified"},
                                                   {"zh_TW", "ChineseTraditional"},
                                                   {"zh-Hant-HK", "ChineseTraditional"},
                                                   {"zh_Hans_HK", "ChineseSimplified"},
                                                   {"ja", "Japanese"},
                                                   {"fil_PH", "English"},
                                                   {"C", "English"}}) {
    setenv("LC_ALL", c.setting, 1);
    EXPECT_EQ(DeviceLanguage(), c.language) << c.setting;
  }
}

}  // namespace
}  // namespace tumbro
