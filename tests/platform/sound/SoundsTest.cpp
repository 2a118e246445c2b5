/*
 * Plays short clips through SDL_mixer and checks when they start, which take is used, how loud
 * they are, and what happens when the device is missing, lost or stuck. Each test of the fixture
 * gets its own folder of clips, and onStart notes every clip that starts. Tests that look at mixer
 * channels wait for the device first. Time moves only through Update, whose first number is the
 * game's time and whose second is real time.
 */
#include "platform/sound/Sounds.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <atomic>
#include <cstdlib>

#include "platform/base/Eventually.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

class SoundsTest : public testing::Test {
 protected:
  void SetUp() override {
    // The last 0 keeps a driver that is already set in the environment.
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 0);
    fs::path clip = fs::path(__FILE__).parent_path() / "low.ogg";
    // One recording serves under three names. "Combo1.2" is a second take of "Combo1" and is
    // played under that name.
    for (auto name : {"effects/PopupOpen", "effects/Combo1", "effects/Combo1.2"}) {
      fs::path copy = folder_.path / "sound" / (std::string(name) + ".ogg");
      fs::create_directories(copy.parent_path());
      fs::copy_file(clip, copy, fs::copy_options::overwrite_existing);
    }
    The<Folders>().built = folder_.path;
    The<Sounds>().onStart = [this](std::string_view clip) { started_.emplace_back(clip); };
  }

  void WaitForDevice() {
    ASSERT_TRUE(Eventually([] { return The<Sounds>().IsOpen(); }, [] { The<Sounds>().Update(.016f, .016f); }));
  }
  // The game stands still meanwhile, or it would give up a clip that loads too slowly.
  template <class F>
  bool Until(F done) {
    return Eventually(done, [] { The<Sounds>().Update(0, 0); });
  }

  // Members are destroyed in reverse order, so the services end before the folder their clips lie
  // in.
  ScratchFolder folder_;
  Services services_;
  std::vector<std::string> started_;
};

TEST_F(SoundsTest, DelaysAreGameTimeAndCanBeStopped) {
  Sounds& sounds = The<Sounds>();
  sounds.Play("PopupOpen", .3f);
  sounds.Update(0, 1);  // the game stands still
  // Brings the game's time to .2 of the .3 seconds; the next update makes it .4 and the clip
  // starts. The full second of real time before didn't count.
  sounds.Update(.2f, .2f);
  EXPECT_TRUE(started_.empty());
  sounds.Update(.2f, .2f);
  EXPECT_EQ(started_, std::vector<std::string>{"PopupOpen"});
  sounds.Play("Combo1", .1f);
  // Drops clips that are still waiting for their delay, too, so the count stays at one.
  sounds.StopAllEffects();
  sounds.Update(1, 1);
  EXPECT_EQ(started_.size(), 1u);
}

TEST_F(SoundsTest, TheSameClipStartsOnceInAMoment) {
  Sounds& sounds = The<Sounds>();
  sounds.Play("Combo1");
  // Asked for again in the same moment, so it is left out. After .05 seconds the same clip may
  // start once more, and a different clip is never held back here.
  sounds.Play("Combo1");
  sounds.Play("PopupOpen");
  sounds.Update(.05f, .05f);
  sounds.Play("Combo1");
  EXPECT_EQ(started_, (std::vector<std::string>{"Combo1", "PopupOpen", "Combo1"}));
}

TEST_F(SoundsTest, TakesOfAClipAreHeardInTurn) {
  Sounds& sounds = The<Sounds>();
  WaitForDevice();
  for (int time = 0; time < 3; ++time) {
    // Looping keeps each clip on its channel, so the three calls take channels 0, 1 and 2 and can
    // be compared afterwards.
    sounds.Play("Combo1", 0, true);
    ASSERT_TRUE(Until([&] { return Mix_Playing(-1) == time + 1; }));
    // Lets a second pass, so that the next call isn't taken for a repeat of the same moment.
    sounds.Update(1, 1);
  }
  // With two takes the order is first, second, first, so channels 0 and 2 share a chunk.
  EXPECT_NE(Mix_GetChunk(0), Mix_GetChunk(1));
  EXPECT_EQ(Mix_GetChunk(0), Mix_GetChunk(2));
  EXPECT_EQ(started_, std::vector<std::string>(3, "Combo1"));
}

TEST_F(SoundsTest, AnUnknownClipIsOnlyALineInTheLog) {
  std::string heard;
  LogListener listener([&](LogLevel, std::string_view line) { heard += line; });
  The<Sounds>().Play("Popup");
  The<Sounds>().Play("");
  // Only the unknown name is reported; the empty one passes without a word.
  EXPECT_EQ(heard, "no sound \"Popup\"");
}

TEST_F(SoundsTest, ALoopPlaysThroughMutingUntilItIsStopped) {
  Sounds& sounds = The<Sounds>();
  WaitForDevice();
  sounds.MuteEffects(true);
  sounds.Play("PopupOpen", 0, true);
  ASSERT_TRUE(Until([] { return Mix_Playing(-1) == 1; }));
  // Muting turns the channel down to 0 but leaves it playing, so the loop can be heard again as
  // soon as muting ends.
  EXPECT_EQ(Mix_Volume(0, -1), 0);
  sounds.MuteEffects(false);
  EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME);
  sounds.StopAllEffects();
  EXPECT_TRUE(Until([] { return Mix_Playing(-1) == 0; }));
  sounds.Play("PopupOpen", 0, true);
  sounds.MuteEffects(true);
  sounds.StopAllEffects();
  // Nothing is waited for here, unlike above: while muted, the stop has to be complete when the
  // call returns.
  EXPECT_EQ(Mix_Playing(-1), 0);
}

TEST_F(SoundsTest, ClipsThatPileUpAreSofter) {
  Sounds& sounds = The<Sounds>();
  WaitForDevice();
  // The clips start at 0, .1 and .4 seconds. The second follows the first by only .1 and gets half
  // the volume; the third comes .3 after the second and is at full volume again.
  for (float pause : {0.f, .1f, .3f}) {
    sounds.Update(pause, pause);
    sounds.Play("PopupOpen", 0, true);
  }
  ASSERT_TRUE(Until([] { return Mix_Playing(-1) == 3; }));
  EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME);
  EXPECT_EQ(Mix_Volume(1, -1), MIX_MAX_VOLUME / 2);
  EXPECT_EQ(Mix_Volume(2, -1), MIX_MAX_VOLUME);
}

TEST_F(SoundsTest, ADeviceThatGoesIsReplaced) {
  Sounds& sounds = The<Sounds>();
  WaitForDevice();
  // The device counts as closed at once, and further updates open a new one.
  sounds.DeviceGone();
  ASSERT_FALSE(sounds.IsOpen());
  WaitForDevice();
  sounds.Play("PopupOpen", 0, true);
  EXPECT_TRUE(Until([] { return Mix_Playing(-1) == 1; }));
}

TEST_F(SoundsTest, AServerThatHangsHoldsNoEndUp) {
  // The child process starts the test program afresh instead of forking one that already has
  // threads running.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  auto end = [this] {
    // Static, because the hook must be a plain function pointer and so its lambda can't capture
    // anything.
    static std::atomic<bool> hangs = false;
    auto hang = [](void*, uint8_t*, int) {
      hangs = true;
      while (true) ::pause();
    };
    Services services;
    WaitForDevice();
    // The hook never returns, which leaves the mixer's audio thread stuck. The loop below waits
    // until that has happened; then the services go out of scope and must end the process with a
    // failure code rather than wait forever.
    Mix_HookMusic(hang, nullptr);
    while (!hangs) SDL_Delay(1);
  };
  EXPECT_EXIT(end(), testing::ExitedWithCode(EXIT_FAILURE), "");
}

TEST(Sounds, WithoutASoundCardTheGameGoesOnUntilThereIsOne) {
  // Keeps the driver's name to put it back later, which also stands in for a sound card being
  // plugged in.
  std::string driver = SDL_getenv("SDL_AUDIODRIVER") ? SDL_getenv("SDL_AUDIODRIVER") : "dummy";
  SDL_setenv("SDL_AUDIODRIVER", "none such", 1);
  {
    Services services;
    std::atomic<bool> told = false;
    LogListener listener([&](LogLevel, std::string_view line) { told = told || line.starts_with("playing without"); });
    Sounds& sounds = The<Sounds>();
    sounds.PlayMusic("home");
    EXPECT_TRUE(Eventually([&] { return told.load(); }, [&] { sounds.Update(0, 0); }));
    // These calls must do no harm while there is no device.
    sounds.StopAllEffects();
    sounds.Pause();
    EXPECT_FALSE(sounds.IsOpen());
    SDL_setenv("SDL_AUDIODRIVER", driver.c_str(), 1);
    EXPECT_TRUE(Eventually([&] { return sounds.IsOpen(); }, [&] { sounds.Update(1, 1); }));
  }
}

}  // namespace
}  // namespace tumbro
