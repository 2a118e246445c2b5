/*
 * Checks the easing curves by themselves, then tracks played by a component in a world whose
 * frames the tests step by hand. A track hands its values to a setter and its end to a callback;
 * the fixture keeps the last x and counts the ends. Tests start a track, pass some seconds and
 * compare both. Callbacks run inside the component's own calls, so one test changes or destroys it
 * from there.
 */
#include "toolkit/motion/TWEEN.h"

#include <gtest/gtest.h>

#include <cmath>

#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

struct Curve {
  Pattern pattern;
  float power;
  float at[4];  // after .2, .45, .7 and .95 of the time
};

// powerIn raises the time to the power, .2 cubed being .008, while powerOut takes the root, that
// of .2 being .44721. powerInOut joins two halves: with 2 it gives 2 * .2 * .2 = .08 and,
// mirrored, 1 - 2 * .3 * .3 = .82.
constexpr Curve curves[] = {
    {Pattern::linear, 1, {.2f, .45f, .7f, .95f}},
    {Pattern::powerIn, 3, {.008f, .09113f, .343f, .85737f}},
    {Pattern::powerOut, 2, {.44721f, .67082f, .83666f, .97468f}},
    {Pattern::powerInOut, 2, {.08f, .405f, .82f, .995f}},
    {Pattern::powerInOut, 3, {.032f, .3645f, .892f, .9995f}},
    {Pattern::powerInOut, 2.5f, {.0506f, .38422f, .86057f, .99842f}},
    {Pattern::elasticIn, .3f, {-.00195f, .01105f, .125f, .35355f}},
    {Pattern::elasticOut, .3f, {1.125f, 1.04419f, 1.00391f, .99931f}},
    {Pattern::elasticInOut, .5f, {.00241f, .07725f, .99034f, .9997f}},
    {Pattern::sineIn, 1, {.04894f, .23959f, .54601f, .92154f}},
    {Pattern::sineOut, 2, {.09549f, .42178f, .79389f, .99384f}},
    {Pattern::sineInOut, 1, {.09549f, .42178f, .79389f, .99384f}},
    {Pattern::bounceIn, 1, {.06f, .24984f, .31937f, .98109f}},
    {Pattern::bounceOut, 1, {.3025f, .81891f, .93063f, .98453f}},
    {Pattern::bounceInOut, 1, {.11375f, .46219f, .955f, .99406f}},
    {Pattern::backOut, 1, {.7058f, 1.06525f, 1.0802f, 1.00392f}},
    {Pattern::backIn, 1, {-.04645f, -.09839f, .09287f, .78059f}},
};

TEST(PatternTest, CurvesRunAsTabled) {
  for (const Curve& curve : curves) {
    SCOPED_TRACE(TypeOf<Pattern>()->Print(&curve.pattern));
    EXPECT_NEAR(Coefficient(curve.pattern, 0, curve.power), 0, 1e-6);
    EXPECT_NEAR(Coefficient(curve.pattern, 1, curve.power), 1, 1e-6);
    for (int i = 0; i < 4; ++i) {
      EXPECT_NEAR(Coefficient(curve.pattern, .2f + .25f * float(i), curve.power), curve.at[i], 2e-5) << i;
    }
    // One minus 2.3 is negative, and a fractional power of a negative number is NaN, so the time
    // has to be limited first.
    EXPECT_TRUE(std::isfinite(Coefficient(curve.pattern, 2.3f, 1.5f))) << "after a long frame";
  }
}

struct TWEENTest : testing::Test {
  Services services;
  World& world = The<World>();
  TWEEN& tween = world.Scene().Add("thing").Add<TWEEN>();
  float value = -1;
  int finished = 0;
  Setter set = [this](Vec3 v) { value = v.x; };
  OnFinish finish = [this] { ++finished; };

  TWEENTest() {
    world.fault = [](const std::string& text) { ADD_FAILURE() << text; };
    Pass(0);
  }
  void Pass(float seconds) { world.Frame(seconds); }
};

TEST_F(TWEENTest, DeliversStartAndEndAndFinishesOnce) {
  tween.Initialize("move", 10, 20, 1, set, Pattern::linear, false, false, 1, finish);
  EXPECT_EQ(value, 10) << "at once";
  Pass(.5f);
  EXPECT_FLOAT_EQ(value, 15);
  EXPECT_FLOAT_EQ(tween.GetHowMuchTimeIsRemained(0), .5f);
  Pass(.6f);
  EXPECT_EQ(value, 20);
  Pass(1);
  EXPECT_EQ(finished, 1);
}

TEST_F(TWEENTest, WithoutDurationItFinishesInsideTheCall) {
  tween.Initialize("jump", 0, 5, 0, set, Pattern::backOut, false, false, 1, finish);
  EXPECT_EQ(value, 5);
  EXPECT_EQ(finished, 1);
}

TEST_F(TWEENTest, ThereAndBackOrForEver) {
  // Each way takes a second: at 1.25 the track is a quarter of the way back, 4 * .75 = 3, and at
  // 2.26 it has returned to 0 and finishes.
  tween.Initialize("there and back", 0, 4, 1, set, Pattern::linear, true, false, 1, finish);
  Pass(.75f);
  EXPECT_EQ(value, 3);
  Pass(.5f);
  EXPECT_EQ(value, 3) << "it went over by a quarter";
  Pass(1.01f);
  EXPECT_EQ(value, 0);
  EXPECT_EQ(finished, 1);
  tween.Initialize("swing", 0, 4, 1, set, Pattern::linear, true, true, 1, finish);
  for (int i = 0; i < 100; ++i) Pass(.3f);
  EXPECT_EQ(finished, 1);
}

TEST_F(TWEENTest, PausedItGoesOnWhereItStood) {
  tween.Initialize("move", 0, 10, 1, set, Pattern::linear);
  Pass(.3f);
  EXPECT_TRUE(tween.ActivateNode("move", false));
  Pass(5);
  // Only .3 + .1 of the second has run when the value is read, so it is 4 of 10; the five seconds
  // of rest don't count.
  EXPECT_TRUE(tween.ActivateNode(0, true));
  Pass(.1f);
  EXPECT_NEAR(value, 4, 1e-5);
  EXPECT_FALSE(tween.ActivateNode("other", true));
}

TEST_F(TWEENTest, ShownAgainAFinishedTrackFinishesAgain) {
  tween.Initialize("move", 0, 1, .1f, set, Pattern::linear, false, false, 1, finish);
  Pass(.2f);
  tween.node->SetActive(false);
  tween.node->SetActive(true);
  Pass(.1f);
  EXPECT_EQ(finished, 2);
}

TEST_F(TWEENTest, ACallbackMayChainReplaceItselfOrDestroyItsOwner) {
  std::string heard;
  // Forty characters don't fit into the short-string buffer of the common standard libraries, so
  // the text lies on the heap. Reading it after Initialize has been called again shows whether the
  // running callback still exists.
  tween.Initialize("first", 0, 1, .1f, set, Pattern::linear, false, false, 1, [&, text = std::string(40, 'a')] {
    tween.Initialize("second", 7, 8, .1f, set, Pattern::linear, false, false, 1, [&] {
      world.DestroyNow(*tween.node);
      heard += "second";
    });
    heard += text[39];
  });
  Pass(.2f);
  EXPECT_EQ(value, 7) << "the next step begins in the same frame";
  Pass(.2f);
  Pass(.2f);
  EXPECT_EQ(heard, "asecond");

  TWEEN& other = world.Scene().Add("other").Add<TWEEN>();
  Pass(0);
  // The start value arrives inside Initialize, so this setter replaces its own track while that
  // call is still going on.
  other.Initialize(
      "a", 0, 1, 1,
      [&, text = std::string(40, 'b')](Vec3) {
        other.RedefineNode(0, "b", 0, 1, 1, set, Pattern::linear);
        heard = text;
      },
      Pattern::linear);
  EXPECT_EQ(heard, std::string(40, 'b'));
}

TEST_F(TWEENTest, RealTimeGoesOnWhileTheGameStands) {
  world.clock.scale = 0;
  tween.Initialize("move", 0, 1, 1, set, Pattern::linear, false, false, 1, {}, true);
  Pass(.5f);
  EXPECT_FLOAT_EQ(value, .5f);
  tween.Initialize("move", 0, 1, 1, set, Pattern::linear);
  Pass(.5f);
  EXPECT_EQ(value, 0);
}

}  // namespace
}  // namespace tumbro
