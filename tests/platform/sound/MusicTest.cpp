/*
 * Plays music into memory and measures how loud each of two tones is, to check looping,
 * cross-fading, volume and muting. Time passes only as samples are drawn with Fill, so the tests
 * need no waiting. Most first measure one tone at full volume and judge later readings against it.
 */
#include "platform/sound/Music.h"

#include <gtest/gtest.h>

#include <cmath>

namespace tumbro {
namespace {

// Two steady tones of a second each, heard without a device.
struct MusicTest : testing::Test {
  MusicTest() { music.SetFolder(std::filesystem::path(__FILE__).parent_path()); }

  // How loud each tone is during the next tenth of a second, beside one that plays alone at full volume (0.5).
  struct Heard {
    float low, high;
  };
  Heard Listen() {
    // A tenth of a second at 44100 frames, with two channels side by side. Both tones fit in whole
    // periods, 22 and 88, so neither disturbs the other's reading.
    std::vector<int16_t> samples(4410 * 2);
    music.Fill(samples.data(), 4410);
    return {Loudness(samples, 220), Loudness(samples, 880)};
  }
  Heard After(float seconds) {
    std::vector<int16_t> samples(size_t(seconds * 44100) * 2);
    music.Fill(samples.data(), samples.size() / 2);
    // Listening uses up another tenth, so After(.5f) leaves the music at .6 seconds.
    return Listen();
  }
  // Multiplies the first channel by a sine and a cosine of the pitch and joins the sums, so the
  // tone's phase doesn't matter. A tone of amplitude A comes out as about A / 4, since the divisor
  // counts both channels.
  static float Loudness(const std::vector<int16_t>& samples, float pitch) {
    float sine = 0, cosine = 0;
    for (size_t i = 0; i < samples.size(); i += 2) {
      float angle = float(i / 2) / 44100 * pitch * 6.2831853f;
      sine += samples[i] * std::sin(angle);
      cosine += samples[i] * std::cos(angle);
    }
    return std::hypot(sine, cosine) / float(samples.size());
  }

  Music music;
};

TEST_F(MusicTest, PiecesLoopAndCrossFade) {
  music.Play("low", 1);
  float full = After(.5f).low;
  EXPECT_GT(full, 1000);
  EXPECT_NEAR(After(2.3f).low, full, full * .1f) << "it began again";
  music.Play("high", 1);
  // Heard from .45 to .55 of a one-second fade, so around its middle, where both tones should be
  // equal.
  Heard both = After(.45f);
  EXPECT_NEAR(both.low, both.high, full * .15f);
  EXPECT_NEAR(both.low, full * .75f, full * .15f);
  Heard after = After(.6f);
  EXPECT_LT(after.low, full * .02f);
  EXPECT_NEAR(after.high, full, full * .1f);
}

TEST_F(MusicTest, TheLastOneAskedForWinsInTheMiddleOfAFade) {
  music.Play("low", 1);
  float full = After(.5f).low;
  music.Play("high", 1);
  After(.3f);
  // Asked for .4 seconds into the fade, so low has to come back from partly faded.
  music.Play("low", 1);
  Heard heard = After(1);
  EXPECT_NEAR(heard.low, full, full * .1f);
  EXPECT_LT(heard.high, full * .02f);
  music.Play("", .2f);
  EXPECT_EQ(After(.3f).low, 0);
}

TEST_F(MusicTest, VolumeAndMuteAreApart) {
  music.Play("low", 1);
  float full = After(.5f).low;
  music.SetVolume(.5f);
  EXPECT_NEAR(After(.3f).low, full / 2, full * .05f);
  music.Mute(true);
  // The volume set while muted stays unheard until the muting ends.
  music.SetVolume(1);
  EXPECT_EQ(After(.3f).low, 0);
  music.Mute(false);
  EXPECT_NEAR(After(.3f).low, full, full * .1f);
}

TEST_F(MusicTest, AMissingPieceEndsTheOneBefore) {
  music.Play("low", .1f);
  After(.2f);
  music.Play("none", .1f);
  EXPECT_EQ(After(.2f).low, 0);
}

}  // namespace
}  // namespace tumbro
