/*
 * Checks the parts that surround the game itself: the command line, the start, waking from sleep,
 * opening pages, the detection of calm and the smoothing of frame times. Most tests feed made-up
 * frame times and compare what comes out, so they don't depend on the machine's speed. The test of
 * the desktop's opener is different: it starts real processes and has to wait for them.
 */
#include "platform/application/Application.h"

#include <gtest/gtest.h>

#include <fstream>
#include <thread>

#include "platform/application/Browser.h"
#include "platform/application/Calm.h"
#include "platform/application/Pace.h"
#include "platform/base/Log.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/Timer.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

Options Read(std::vector<std::string> words) {
  // Stands for the program's own name, which comes first among a program's arguments.
  words.insert(words.begin(), "tumbro");
  std::vector<char*> arguments;
  // These pointers lead into the strings of words, so the list must not change after this.
  for (auto& word : words) arguments.push_back(word.data());
  Options options;
  options.Read(int(arguments.size()), arguments.data());
  return options;
}

TEST(Options, AreReadOrExplained) {
  Options options = Read({"--size", "720x1600", "--data", "/some/where", "--scene", "Home"});
  EXPECT_EQ(options.width, 720);
  EXPECT_EQ(options.height, 1600);
  EXPECT_EQ(options.data, "/some/where");
  EXPECT_EQ(options.scene, "Home");
  // In turn: an unknown option, a missing value, a missing height, a width of zero and text after
  // the height.
  for (auto wrong : {std::vector<std::string>{"--sise", "1x1"},
                     {"--size"},
                     {"--size", "1080"},
                     {"--size", "0x5"},
                     {"--size", "9x9x"}}) {
    EXPECT_THROW(Read(wrong), std::invalid_argument) << wrong.back();
  }
}

TEST(Application, StartsWithItsSceneOrNotAtAll) {
  ScratchFolder scratch;
  Options options;
  options.data = scratch.path;
  // Names no existing scene. The constructor accepts it, and the error comes from Start.
  options.scene = "None";
  Application application(options);
  EXPECT_THROW(application.Start(), std::runtime_error);
}

TEST(Application, WakesUpFromSleepAsFromAPause) {
  struct Sleeper : Component {
    std::string heard;
    int skipped = 0;
    void Paused(bool on) override { heard += on ? "pause " : "resume "; }
  };
  ScratchFolder scratch;
  Options options;
  options.data = scratch.path;
  Application application(options);
  application.Start();
  Node& node = The<World>().Kept().Add("sleeper");
  auto& sleeper = node.Add<Sleeper>();
  node.Add<Timer>().Initialize(
      "", {1, 1}, [] {}, [&](int seconds) { sleeper.skipped += seconds; }, true);
  application.Frame(.01f);
  application.Frame(1);
  EXPECT_EQ(sleeper.heard, "") << "only a hitch";
  // A frame this long means that the device slept without telling. The application then makes up
  // the pause and the return itself, and the timer hears of 3600 skipped seconds.
  application.Frame(3600);
  EXPECT_EQ(sleeper.heard, "pause resume ");
  EXPECT_EQ(sleeper.skipped, 3600);
  application.Pause(true);
  application.Pause(false);
  // The pause was announced this time, so the long frame adds no second pair of calls. Its 60
  // seconds still count as skipped: 3600 + 60 = 3660.
  application.Frame(60);
  EXPECT_EQ(sleeper.heard, "pause resume pause resume ") << "it knew";
  EXPECT_EQ(sleeper.skipped, 3660);
}

TEST(Calm, ComesWhenNobodyTouchesAndOnlyBreathingMoves) {
  Calm calm;
  auto after = [&](float seconds, bool dialog, std::optional<float> moved) {
    // 1/64 is exact in binary, so the sum of the steps has no rounding error.
    for (float passed = 0; passed < seconds; passed += 1 / 64.f) calm.Frame(1 / 64.f, dialog, moved);
    return calm.Now();
  };
  constexpr float breath = .002f, jump = .02f;  // screen widths a frame
  EXPECT_FALSE(after(9, false, breath));
  // Calm comes somewhere between 9 and 11 seconds without a touch. Once there, it outlasts .2
  // seconds of large movement but not .6.
  EXPECT_TRUE(after(2, false, breath));
  for (int i = 0; i < 20; ++i) {
    EXPECT_TRUE(after(.2f, false, jump));  // a wink
    EXPECT_TRUE(after(.8f, false, breath));
  }
  EXPECT_FALSE(after(.6f, false, {}));  // a shower of sparks
  EXPECT_TRUE(after(1, false, breath));
  EXPECT_FALSE(after(.6f, false, jump));  // a film
  EXPECT_TRUE(after(1, false, breath));
  calm.Touched();
  EXPECT_FALSE(calm.Now());
  EXPECT_FALSE(after(.9f, true, breath));
  // With a dialog open the wait is far shorter: .9 seconds after the touch aren't enough, about
  // 1.1 are.
  EXPECT_TRUE(after(.2f, true, breath));
}

TEST(Browser, TheLogKeepsOnlyWhereALetterGoes) {
  std::string log;
  LogListener listener([&](LogLevel, std::string_view text) { log += text; });
  // What follows the question mark is the letter's text, which may hold the player's data and must
  // stay out of the log.
  Browser().Open("mailto:help@example.org?body=Game%20ID%3A%207");
  EXPECT_EQ(log, "opens mailto:help@example.org");
}

// The desktop's program may be missing, or find nothing that opens a page.
TEST(Browser, TellsWhenNothingOpensAPage) {
  struct Starter : Browser {
    using Browser::Start;
  };
  Services services;
  ScratchFolder programs;
  // Copied into a string, because the pointer from getenv may no longer be valid after setenv.
  const std::string path = std::getenv("PATH");
  ::setenv("PATH", programs.path.c_str(), 1);
  // The empty script stands for a missing program: the folder is still empty in that round. The
  // other two differ in their exit code.
  for (auto [script, fails] : {std::pair{"", true}, {"exit 3", true}, {"exit 0", false}}) {
    if (*script) {
      // The script runs its exit command only if its argument is the expected address. Otherwise
      // the test in brackets fails and the script with it, so the last round also checks what was
      // passed.
      std::ofstream(programs.path / "xdg-open") << "#!/bin/sh\n[ \"$*\" = https://tumbro.test ] && " << script;
      permissions(programs.path / "xdg-open", std::filesystem::perms::owner_all);
    }
    bool failed = false;
    Starter::Start("https://tumbro.test", [&] { failed = true; });
    // Start keeps a node in the world while the program runs. Once it is gone the outcome is
    // final, so the flag can be read.
    while (!The<World>().Kept().Children().empty()) {
      The<World>().Frame(.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(failed, fails) << script;
  }
  ::setenv("PATH", path.c_str(), 1);
}

TEST(Pace, EvensTremblingOutWithoutLosingTime) {
  Pace pace(60);
  float measured = 0, shown = 0;
  // The deviations add up to zero, so seven even frames last as long as the seven measured ones.
  for (float tremble : {0.f, .003f, -.002f, .001f, -.004f, .002f, 0.f}) {
    float even = pace.Even(1 / 60.f + tremble);
    EXPECT_FLOAT_EQ(even, 1 / 60.f);
    measured += 1 / 60.f + tremble;
    shown += even;
  }
  EXPECT_NEAR(measured, shown, .006f);
  EXPECT_FLOAT_EQ(pace.Even(2 / 60.f + .001f), 2 / 60.f);  // a missed frame
  EXPECT_FLOAT_EQ(pace.Even(90), 90);                      // a pause
  EXPECT_FLOAT_EQ(pace.Even(.004f), .004f);                // a display that doesn't make us wait
}

}  // namespace
}  // namespace tumbro
