/*
 * Writes small rigs as XML into a scratch folder, plays their clips on a Rig in a real world, and
 * checks where the parts are, which clips run and when callbacks come. Reading is also checked by
 * itself: mistakes must be reported with their place, and the rigs in the content folder must be
 * read without any.
 */
#include "platform/motion/Rig.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

class RigTest : public testing::Test {
 protected:
  Services services;
  World& world = The<World>();
  ScratchFolder scratch;
  std::filesystem::path folder = scratch.path;

  void SetUp() override { std::filesystem::create_directories(folder / "rigs"); }

  // The file is closed at the end of its statement, and the content folder is set before the Rig
  // is added, so the rig finds the finished text under its name. A unit of 1 lets positions be
  // compared in the numbers of the XML.
  Rig& Make(const std::string& text) {
    std::ofstream(folder / "rigs/doll.xml") << text;
    The<Folders>().content = folder;
    Rig& rig = world.Scene().Add("doll").Add<Rig>("doll");
    rig.unit = 1;
    return rig;
  }
  void Frames(int n) {
    for (int i = 0; i < n; ++i) world.Frame(1 / 60.f);
  }
};

// The hand stands before the arm it follows, so parts may refer to later ones. The arm turns about
// the origin, and the hand's pivot lies 20 to its right.
const char* doll = R"(
<Rig origin="10 10">
  <Part name="hand" picture="" follows="arm" pivot="30 10"/>
  <Part name="arm" picture="" pivot="10 10"/>
  <Clip name="wave" seconds="0.5"><Keys part="arm" turn="0: 0, .5: 90"/><Keys part="hand" move="0: 0 0, .5: 0 5"/></Clip>
  <Clip name="sway" seconds="0.5" loops="true"><Keys part="arm" turn="0: 0, .25: 10, .5: 0"/></Clip>
  <Clip name="clench" seconds="0.1"><Keys part="hand" scale="0: 1 1, .1: .5 .5"/></Clip>
</Rig>)";

// Turning goes through rounded floats, so exact equality would be too strict.
void ExpectAt(Vec2 point, Vec2 expected) {
  EXPECT_NEAR(point.x, expected.x, 1e-3);
  EXPECT_NEAR(point.y, expected.y, 1e-3);
}

TEST_F(RigTest, PartsFollowEachOther) {
  Rig& rig = Make(doll);
  // The XML counts y downwards and points count it upwards, so {30, -10} is the hand's pivot: 30 -
  // 10 = 20 to the right of the origin and level with it.
  ExpectAt(rig.ToWorld("hand", {30, -10}), {20, 0});
  rig.Play("wave");
  Frames(40);
  // A quarter turn clockwise: what pointed right points down, what moved down moves left.
  ExpectAt(rig.ToWorld("hand", {30, -10}), {-5, -20});
  // Doubles and mirrors what is there: -5 * -2 = 10 and -20 * 2 = -40.
  rig.node->place.scale = {-2, 2};
  ExpectAt(rig.ToWorld("hand", {30, -10}), {10, -40});
}

TEST_F(RigTest, TellsMomentsAndTheEndOnce) {
  Rig& rig = Make(doll);
  std::string told;
  rig.Play("wave").At(.25f, [&] { told += 'm'; }).AtEnd([&] { told += 'e'; });
  EXPECT_TRUE(rig.IsPlaying("wave"));
  // The moment at .25 seconds is frame 15 and the end is frame 30, so 16 and 36 frames lie just
  // past them.
  Frames(16);
  EXPECT_EQ(told, "m");
  Frames(20);
  EXPECT_EQ(told, "me");
  EXPECT_FALSE(rig.IsPlaying());
}

TEST_F(RigTest, AClipThatIsMissingEndsAtOnce) {
  Rig& rig = Make(doll);
  bool ended = false;
  // The end is told although there is nothing to play, so whoever waits for it isn't stuck; it has
  // to come after Play returns, when the callback is attached.
  rig.Play("moonwalk").AtEnd([&] { ended = true; });
  Frames(2);
  EXPECT_TRUE(ended);
}

TEST_F(RigTest, QueuesAfterAClipOrTheRoundOfALoop) {
  Rig& rig = Make(doll);
  rig.Play("sway");
  // A round of sway is 30 frames, so 70 is 10 into the third. The queued clip waits for frame 90:
  // at 80 sway still plays, at 95 wave does.
  Frames(70);
  EXPECT_TRUE(rig.IsPlaying("sway"));
  rig.Queue("wave");
  Frames(10);
  EXPECT_TRUE(rig.IsPlaying("sway"));
  Frames(15);
  EXPECT_TRUE(rig.IsPlaying("wave"));
  rig.Overlay("clench");
  EXPECT_TRUE(rig.IsPlaying("clench"));
  EXPECT_TRUE(rig.IsPlaying("wave"));
  Frames(10);
  EXPECT_FALSE(rig.IsPlaying("clench"));
}

TEST_F(RigTest, ACallbackMayReplaceTheClipOrDestroyTheRig) {
  Rig& rig = Make(doll);
  // Both happen inside the rig's own callback, so the code that calls it must not rely on the
  // clip, or even the rig, afterwards.
  rig.Play("clench").AtEnd([&] { rig.Play("wave").AtEnd([&] { world.DestroyNow(*rig.node); }); });
  Ref<Rig> gone = rig;
  Frames(60);
  EXPECT_FALSE(gone);
}

TEST_F(RigTest, MistakesNameTheirLine) {
  struct Case {
    const char *text, *complaint;
  };
  Case cases[] = {
      {"<Rig>\n<Part name='a'/>\n<Clip name='c' seconds='1'><Keys part='b' turn='0: 1'/></Clip></Rig>",
       "xml:3: there is no part \"b\""},
      {"<Rig><Part name='a'/>\n<Clip name='c' seconds='1'><Keys part='a' move='0: 1'/></Clip></Rig>",
       "xml:2: \" 1\" should be 2 numbers"},
      {"<Rig><Part name='a' follows='b'/><Part name='b' follows='a'/></Rig>", "follow each other"},
      {"<Rig><Part", "doll.xml"},
  };
  for (const Case& each : cases) {
    // Must not throw itself, as it is outside the try; the mistake is looked for in the direct
    // Read that follows.
    Make(each.text);
    try {
      RigData::Read("doll");
      ADD_FAILURE() << each.text;
    } catch (const BadTemplate& error) {
      EXPECT_NE(std::string(error.what()).find(each.complaint), std::string::npos) << error.what();
    }
  }
}

TEST_F(RigTest, TheGamesRigsHaveNoMistakes) {
  // Make isn't called here, so the content folder is still the one it starts with, not the scratch
  // one. The stem drops the extension, as Read takes the bare name.
  for (auto& file : std::filesystem::directory_iterator(The<Folders>().content / "rigs")) {
    EXPECT_NO_THROW(RigData::Read(file.path().stem())) << file.path();
  }
}

}  // namespace
}  // namespace tumbro
