/*
 * Runs the real content through the real game and reports what a designer or translator got wrong.
 * Most tests go through all templates, make each on an empty scene, let some frames pass, look at
 * the outcome and clear the scene for the next. Others read the texts and tables themselves, or
 * break a copy of the tables one at a time to see that the start fails and names the place.
 * Mistakes are mostly gathered instead of ending a test, so one run shows many of them.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "Game.h"
#include "persistence/Player.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/application/Driver.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"
#include "platform/files/ScratchFolder.h"
#include "platform/files/Texts.h"
#include "platform/motion/Particles.h"
#include "platform/motion/Rig.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/paint/Screen.h"
#include "platform/paint/TextLayout.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "platform/widgets/Button.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

// The whole game on an empty scene.
struct Content : testing::Test {
  // Stands before application, whose options are worked out from this path while the members are
  // being made.
  ScratchFolder player;
  Application application{[this] {
    Options options = GameOptions();
    options.scene.clear();
    options.data = player.path;
    options.width = 1080;
    options.height = 1920;
    return options;
  }()};
  // What is being tried just now. The fault handler puts it before its message, so a test has to
  // set it before making anything.
  std::string path;

  void SetUp() override {
    application.Start();
    The<World>().fault = [this](const std::string& what) { ADD_FAILURE() << path << ": " << what; };
  }
  void Frames(int count) {
    while (count-- > 0) application.Frame(1 / 60.f);
  }
};

// Whatever a designer may have mistyped, in any file: names, values, places, wired operations.
TEST_F(Content, EveryTemplateAndSceneStandsAndLives) {
  for (const std::string& each : The<Templates>().All()) {
    path = each;
    try {
      The<Templates>().Make(path, The<World>().Scene());
    } catch (const BadTemplate& mistakes) {
      // Goes on afterwards, so that one bad template doesn't hide the mistakes in the others.
      ADD_FAILURE() << mistakes.what();
    }
    Frames(3);
    The<World>().ClearScene();
  }
}

TEST_F(Content, TheMonsterWearsTheChosenSkinWhereverItWaits) {
  Player().selectedSkinIndex = 1;
  // The skin is chosen before any template is made, so each new rig has to take it up by itself.
  The<SkinManager>().ChangeSkin();
  for (const std::string& each : The<Templates>().All()) {
    // A quick look at the text spares making templates that can't have this rig. Those that pass
    // may contain others as well, hence the second comparison below.
    if (The<Templates>().Load(each).text.find("monster-home") == std::string::npos) continue;
    Node& made = The<Templates>().Make(each, The<World>().Scene());
    for (Rig* rig : made.AllBelow<Rig>()) {
      if (rig->rig != "monster-home") continue;
      EXPECT_EQ(rig->PartNamed("monster").picture, "people/cat") << each;
    }
    The<World>().ClearScene();
  }
}

// A letter that no font has shows as a box.
TEST_F(Content, EveryTextOfEachLanguageCanBeDrawn) {
  for (auto& file : std::filesystem::directory_iterator(The<Folders>().content / "texts")) {
    std::string all;
    // ReadFile gives something true when it fails.
    ASSERT_FALSE(ReadFile(file.path(), all));
    std::set<std::string> missing;
    TextLayout layout = TextLayout::Arrange(all, {});
    for (const TextLayout::Glyph& glyph : layout.glyphs) {
      // Glyph 0 is what a font shows for a letter it lacks. Sprites have no letter in a font and
      // are left out. Four bytes hold the longest letter in UTF-8, so a shorter one is shown with
      // a bit of what follows it.
      if (glyph.index == 0 && !glyph.sprite) missing.insert(layout.plain.substr(glyph.letter, 4));
    }
    EXPECT_EQ(missing, std::set<std::string>()) << file.path();
  }
}

// On a phone with round corners and a camera in its screen.
TEST_F(Content, FingersReachAllButtonsOfTheScenes) {
  constexpr float finger = 96, top = 2280, bottom = 70;
  // Of 2400 units in height, the lowest 70 and the highest 120 are out of bounds for buttons.
  The<Screen>().Resize(1080, 2400, {0, bottom, 1080, top});
  Player().tutorialPlayed = Player().welcomeGiftGiven = true;  // all scenes may stay
  for (const std::string& each : The<Templates>().All()) {
    if (!each.starts_with("scenes/")) continue;
    path = each;
    The<Templates>().Make(path, The<World>().Scene());
    // A second and a half, where other tests take three frames: places are measured after the
    // scene has had time to move.
    Frames(90);
    for (Button* button : The<World>().Scene().AllBelow<Button>()) {
      Box box = BoxOnScreen(*button->node);
      if (box.Width() >= 1080) continue;  // the whole screen
      std::string which = path + ": " + button->node->name;
      // A button may be smaller than a finger if it reaches beyond its edges on both sides. One
      // that is 60 high needs a reach of 18, as 60 + 2 * 18 = 96.
      EXPECT_GE(std::min(box.Width(), box.Height()) + 2 * button->reach, finger) << which;
      EXPECT_TRUE(box.bottom >= bottom && box.top <= top) << which;
    }
    The<World>().ClearScene();
  }
}

// In every language, with their outlines. A button's picture has a shadow and a rim around its face.
TEST_F(Content, WordsStayOnTheFacesOfTheirButtons) {
  // The outline is a share of the letters' size, and the others are what the picture has around
  // its face, before scaling. A button of 200 by 100 at scale 1 leaves a face of 152 by 54.
  constexpr float outline = .125f, aside = 24, below = 30, above = 16;
  for (const Texts::OfferedLanguage& language : The<Texts>().Languages()) {
    The<Texts>().SetLanguage(language.name);
    for (const std::string& each : The<Templates>().All()) {
      path = language.name + ", " + each;
      Node& screen = The<World>().Scene().Add("screen");
      bool hasCanvas = The<Templates>().Load(each).text.find("<Canvas") != std::string::npos;
      // A template without a canvas gets one around it; one that brings its own must not have a
      // second.
      if (!hasCanvas) screen.Add<Canvas>();
      The<Templates>().Make(each, screen);
      Frames(3);
      for (Button* button : The<World>().Scene().AllBelow<Button>()) {
        Box face = BoxOnScreen(*button->node);
        float scale = button->node->Placed().toWorld.ScaleY();
        // Without a picture there is no face to stay on, and a button without width or height of
        // scale isn't showing.
        if (!button->node->Get<Image>() || face.Width() == 0 || scale == 0) continue;
        face = {face.left + aside * scale, face.bottom + below * scale, face.right - aside * scale,
                face.top - above * scale};
        for (Label* label : button->node->AllBelow<Label>()) {
          // Only labels with a key change with the language.
          if (label->key.empty()) continue;
          Box words = WordsOnScreen(*label);
          // Letters that were shrunk to fit have a thinner outline too. At size 40, shrunk to .8
          // and at scale 1, it is .125 * 40 * .8 = 4.
          float line = outline * label->size * label->Layout().shrunk * scale;
          // Two opposite corners are enough, since both boxes are upright.
          bool inside = face.Contains({words.left - line, words.bottom - line}) &&
                        face.Contains({words.right + line, words.top + line});
          EXPECT_TRUE(inside) << path << ": " << label->ShownText();
        }
      }
      The<World>().ClearScene();
    }
  }
}

// It would surface in the middle of a game.
TEST(Tables, AMistakeStopsTheStartAndTellsItsPlace) {
  namespace fs = std::filesystem;
  ScratchFolder scratch;
  fs::path content = scratch.path / "content";
  // The tables are broken one by one below, so this happens in a copy.
  fs::copy(Folders().content, content, fs::copy_options::recursive);
  setenv("TUMBRO_CONTENT", content.c_str(), true);
  auto start = [&] {
    Options options = GameOptions();
    options.scene.clear();
    options.data = scratch.path / "player";
    Application(options).Start();
  };
  // Puts a wrong table in place of a sound one, starts the game, and expects a message with the
  // file's path directly followed by told. The sound text is written back at the end, so that the
  // next call has just one mistake to find.
  auto expect = [&](const fs::path& table, const std::string& wrong, const std::string& told) {
    std::string sound;
    ASSERT_FALSE(ReadFile(table, sound));
    std::ofstream(table) << wrong;
    try {
      start();
      // Reached only if the start succeeds, which means that the table was never read or its
      // mistake was passed over.
      ADD_FAILURE() << "nobody read " << table;
    } catch (const std::exception& error) {
      EXPECT_NE(std::string(error.what()).find(table.string() + told), std::string::npos) << error.what();
    }
    std::ofstream(table) << sound;
  };
  for (const fs::directory_entry& each : fs::recursive_directory_iterator(content / "data")) {
    fs::path name = each.path().stem();
    bool dispensable = name == "BoosterStaticData" || name == "DeploymentSettings";  // the game has values of its own
    // The line break puts the mistake on the second line, but here any place after the file's name
    // will do.
    if (each.is_regular_file() && !dispensable) expect(each, "\n<wrong/>", ":");
  }
  // From here on the files are well formed and only their meaning is wrong. Each line break is
  // there to prove the counting: the mistake stands on the line that the message must name.
  expect(content / "data/LevelData.xml", "<levels>\n<LevelListItem LevelNo='2'/>\n</levels>", ":2: level 2 stands");
  expect(content / "data/DailyGifts.xml", "<DailyGifts><Day>\n<Chance Gift='gem6'/></Day></DailyGifts>", ":2: nobody");
  expect(content / "data/TribesData.xml",
         "<TribesData><RewardCondition>\n<Reward Type='Card'/></RewardCondition></TribesData>", ":2: no building");
  expect(content / "data/Seasons.xml", "<Seasons><Road>\n<Stage Golden='XP'/></Road></Seasons>", ":2: nobody can give");
  expect(content / "data/CSData/CardCollections.json", "[{},\n{\"rewardType\": 11}]", ":2: there is no picture");
  expect(content / "data/STData/GiftsTemplate.json", "[{}, {},\n\n{\"giftItems\": [{\"giftItemType\": 9}]}]",
         ":3: nobody knows the gift 9");
  // All tables are sound again, so a failure above can't have come from the copy itself.
  EXPECT_NO_THROW(start());
  unsetenv("TUMBRO_CONTENT");
}

TEST(Tables, AllDeploymentSettingsAreThereToBeFilledInAndOffWhileEmpty) {
  std::string shown, empty;
  ASSERT_FALSE(ReadFile(Folders().content / "data/DeploymentSettings.xml", shown));
  DeploymentSettings none, read;
  for (const Field& each : TypeOf<DeploymentSettings>()->fields) {
    std::string name(each.name);
    // A new field in the code must also get its element in the file, or nobody would know that it
    // can be filled in.
    EXPECT_NE(shown.find('<' + name + '>'), shown.npos) << name;
    empty += '<' + name + "></" + name + '>';
  }
  ReadXml("<DeploymentSettings>" + empty + "</DeploymentSettings>", "all empty", ValueOf(read), Blanks::Skipped);
  // Compares with untouched settings by writing both out. An empty element must leave the value
  // that the code gives, and not replace it by a blank.
  EXPECT_EQ(WriteXml(ValueOf(read)), WriteXml(ValueOf(none)));
}

// The game starts all the same, and shows English ones in their place. The build names them.
TEST_F(Content, AllLanguagesAreComplete) {
  auto files = std::filesystem::directory_iterator(The<Folders>().content / "texts");
  // Each file in the folder has to be offered as a language; one that was left out would otherwise
  // escape the count below.
  EXPECT_EQ(The<Texts>().Languages().size(), std::distance(begin(files), end(files)));
  for (const Texts::OfferedLanguage& language : The<Texts>().Languages()) {
    EXPECT_EQ(language.missing, 0) << "texts are missing in " << language.name;
  }
}

// An effect that doesn't loop comes to an end.
TEST_F(Content, EveryEffectEnds) {
  for (const std::string& each : The<Templates>().All()) {
    if (!each.starts_with("effects/")) continue;
    path = each;
    // A Ref, because the effect may remove itself within these frames. It is then empty, and
    // nothing flies any more.
    Ref<Node> effect = The<Templates>().Make(path, The<World>().Scene());
    bool loops = false, flies = false;
    for (Particles* emitter : effect->AllBelow<Particles>()) loops |= emitter->loop;
    // Four seconds, so an effect that doesn't loop must be over by then.
    Frames(60 * 4);
    if (effect) {
      for (Particles* emitter : effect->AllBelow<Particles>()) flies |= emitter->Alive();
    }
    // Holds in both directions: what loops must still be flying, and what doesn't must have ended.
    EXPECT_EQ(flies, loops) << path;
    The<World>().ClearScene();
  }
}

}  // namespace
}  // namespace tumbro
