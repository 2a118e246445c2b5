/*
 * Checks how one scene gives way to another, using small templates whose tracers write each
 * callback into one shared string. The fixture brings up Home and empties the trace, so a test
 * begins with a scene in place. The tests then ask for another scene, run frames, and compare the
 * trace, the active scene's name or the log.
 */
#include "platform/scene/Scenes.h"

#include <gtest/gtest.h>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "platform/scene/Trace.h"

namespace tumbro {
namespace {

struct ScenesTest : testing::Test {
  Services services;
  World& world = The<World>();
  Scenes& scenes = The<Scenes>();

  ScenesTest() {
    auto& templates = The<Templates>();
    templates.Know<Tracer>();
    templates.Put("scenes/Home", R"(<Node name="Home"><Tracer id="home"/></Node>)");
    templates.Put("scenes/Game", R"(<Node name="Game"><Tracer id="game"/></Node>)");
    templates.Put("scenes/Broken", R"(<Node name="Broken"><Tracer ids="x"/></Node>)");
    scenes.Load("Home");
    // Load only asks for the change; the frame makes it. Home's tracer is created here but starts
    // one frame later, so the first test still sees "home:started".
    world.Frame(.1f);
    Tracer::trace.clear();
  }
};

TEST_F(ScenesTest, ChangeAfterTheFrameWhileTheManagersLive) {
  auto& extra = world.Scene().Add("extra").Add<Tracer>("extra");
  world.Kept().Add("kept").Add<Tracer>("kept");
  extra.onDestroyed = [&] { EXPECT_EQ(&The<Scenes>(), &scenes); };
  scenes.onLoaded.Add([&] { Tracer::trace += "loaded " + scenes.Active() + ' '; });
  TakeTrace();
  scenes.Load("Game");
  EXPECT_EQ(scenes.Active(), "Home");
  // One frame first starts what was waiting, then takes down Home and builds Game. The tracer
  // under Kept() gets no ":off", because the change spares it.
  world.Frame(.1f);
  EXPECT_EQ(TakeTrace(),
            "home:started extra:started kept:started "
            "home:off extra:off home:destroyed extra:destroyed game:created game:on loaded Game ");
  EXPECT_EQ(scenes.SinceLoaded(), 0);
  world.Frame(.1f);
  EXPECT_EQ(TakeTrace(), "game:started ");
}

TEST_F(ScenesTest, OneInTheBackgroundWaitsToBeActivated) {
  auto loading = scenes.LoadInBackground("Game");
  loading->activate = false;
  for (int i = 0; i < 5; ++i) world.Frame(.1f);
  // With activate off the progress stops at .9, however many frames run.
  EXPECT_FLOAT_EQ(loading->Progress(), .9f);
  EXPECT_EQ(scenes.Active(), "Home");
  loading->activate = true;
  world.Frame(.1f);
  EXPECT_TRUE(loading->Done());
  EXPECT_EQ(scenes.Active(), "Game");
}

TEST_F(ScenesTest, ABrokenOneLeavesThePresentOneStanding) {
  std::string log;
  LogListener listener([&](LogLevel, std::string_view text) { log += text; });
  scenes.Load("Broken");
  world.Frame(.1f);
  scenes.Load("Nowhere");
  world.Frame(.1f);
  EXPECT_EQ(scenes.Active(), "Home");
  EXPECT_NE(world.Find("Home"), nullptr);
  EXPECT_NE(log.find("scenes/Broken.xml:1"), log.npos) << log;
  EXPECT_NE(log.find("scenes/Nowhere.xml"), log.npos) << log;
}

}  // namespace
}  // namespace tumbro
