/*
 * Steps the world's clock to check three ways of waiting: a question asked repeatedly, a component
 * that calls back, and a single delayed call. What matters is how each treats a frame longer than
 * its interval, a pause or a cleared scene.
 */
#include <gtest/gtest.h>

#include "platform/scene/Timer.h"
#include "toolkit/time/DelayExecute.h"
#include "toolkit/time/Every.h"

namespace tumbro {
namespace {

struct TimersTest : testing::Test {
  Services services;
  World& world = The<World>();
};

TEST_F(TimersTest, EveryCatchesUpOnePerQuestion) {
  tumbro::Every second(1);
  EXPECT_FALSE(second.IsTriggered());
  second.TriggerNow();
  EXPECT_TRUE(second.IsTriggered());
  world.Frame(5.5f);
  int times = 0;
  while (second.IsTriggered()) ++times;
  EXPECT_EQ(times, 5);
}

TEST_F(TimersTest, ATimerTellsWhatItMissedInTheBackground) {
  auto& timer = world.Scene().Add("timer").Add<Timer>();
  int fired = 0, missed = 0;
  timer.Initialize(
      "second", {1, 1}, [&] { ++fired; }, [&](int seconds) { missed = seconds; }, true);
  world.Frame(0);
  world.Frame(.5f);
  world.Pause(true);
  world.Pause(false);
  // With the .5 from before, 100.9 seconds have passed: 100 whole ones are reported as missed, and
  // the remaining .9 needs only the next .15 to fire.
  world.Frame(100.4f, .1f);
  EXPECT_EQ(missed, 100);
  EXPECT_EQ(fired, 0);
  EXPECT_EQ(timer.RepetitionCount(), 1);
  world.Frame(.15f);
  EXPECT_EQ(fired, 1);
  world.Frame(3);
  EXPECT_EQ(fired, 2) << "one a frame";
  world.Frame(0);
  EXPECT_EQ(fired, 3);
}

TEST_F(TimersTest, TheSkippedTimeIsThatOfTheIntervalThatPassed) {
  auto& timer = world.Scene().Add("timer").Add<Timer>();
  int missed = 0;
  timer.Initialize(
      "any", {1, 1}, {}, [&](int seconds) { missed = seconds; }, true);
  world.Frame(0);
  // The interval already running keeps its length of 1, so 10.5 seconds miss 10; counted by 50
  // they would miss none.
  timer.intervalRange = {50, 50};  // from the next one on
  world.Pause(false);
  world.Frame(10.5f);
  EXPECT_EQ(missed, 10);
}

TEST_F(TimersTest, ADelayedCallRunsOnceAtTheLatestWithItsScene) {
  std::string heard;
  DelayExecute::ExecuteAfter([&] { heard += "now "; }, 0);
  DelayExecute::ExecuteAfter([&] { heard += "soon "; }, .5f);
  DelayExecute::ExecuteAfter([&] { heard += "late "; }, 10);
  world.Frame(.1f);
  EXPECT_EQ(heard, "now ");
  world.Frame(.5f);
  world.Frame(.5f);
  EXPECT_EQ(heard, "now soon ");
  // The late call has ten seconds to go when its scene is cleared, yet it has run exactly once by
  // the end.
  world.ClearScene();
  world.Frame(20);
  EXPECT_EQ(heard, "now soon late ");
}

}  // namespace
}  // namespace tumbro
