/*
 * Runs emitters in a real world at sixty frames a second and checks how many particles live after
 * a given number of frames, and when an emitter or its whole node is over.
 */
#include "platform/motion/Particles.h"

#include <gtest/gtest.h>

#include "platform/application/Application.h"
#include "platform/base/Services.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

class ParticlesTest : public testing::Test {
 protected:
  // Stands before world, which is fetched while the members are built in this order.
  Services services;
  World& world = The<World>();

  void Frames(int n) {
    for (int i = 0; i < n; ++i) world.Frame(1 / 60.f);
  }
};

TEST_F(ParticlesTest, GivesOffBurstsAndAFlow) {
  Particles& emitter = world.Scene().Add("emitter").Add<Particles>();
  emitter.burst = 5;
  emitter.rate = 10;
  // Equal ends leave nothing to chance in how long they live.
  emitter.life = {10, 10};
  emitter.delay = .5f;
  Frames(29);
  EXPECT_EQ(emitter.Count(), 0u);
  Frames(2);
  EXPECT_EQ(emitter.Count(), 5u);
  Frames(60 * 5);
  // The burst of 5 plus 10 a second for one second, the time an emitter flows unless told
  // otherwise. None has died yet at 5.5 seconds; ten seconds later all have.
  EXPECT_NEAR(double(emitter.Count()), 15, 1);
  Frames(60 * 10);
  EXPECT_FALSE(emitter.Alive());
}

TEST_F(ParticlesTest, StopLetsThemFlyOutAndClearLeavesNone) {
  Node& top = world.Scene().Add("top");
  Particles& one = top.Add<Particles>();
  Particles& two = top.Add("below").Add<Particles>();
  for (Particles* each : {&one, &two}) {
    each->rate = 100;
    each->loop = true;
  }
  Frames(100);
  // Called on the parent only, yet the emitter below obeys too, and so it does with Clear.
  one.Stop();
  size_t left = two.Count();
  EXPECT_GT(left, 0u);
  Frames(5);
  EXPECT_GT(two.Count(), 0u);
  EXPECT_LT(two.Count(), left);
  one.Clear();
  EXPECT_FALSE(two.Alive());
}

TEST_F(ParticlesTest, AnEffectLeavesWhenAllOfItIsOver) {
  Node& top = world.Scene().Add("top");
  Ref<Node> effect = top;
  top.Add<Particles>().leaves = true;
  Particles& slow = top.Add("below").Add<Particles>();
  slow.burst = 1;
  slow.life = {2, 2};
  // The particle below lives 120 frames, so at 110 it still holds the node and at 140 it no longer
  // does.
  Frames(110);
  EXPECT_TRUE(effect);
  Frames(30);
  EXPECT_FALSE(effect);
}

TEST_F(ParticlesTest, ASleepIsNotCaughtUp) {
  Particles& emitter = world.Scene().Add("emitter").Add<Particles>();
  emitter.rate = 10;
  emitter.loop = emitter.realTime = true;
  Frames(2);
  // Ten hours at 10 a second would be 360,000 particles if the time were made up for.
  world.Frame(10 * 3600.f, .1f);
  EXPECT_LE(emitter.Count(), 2u);
}

}  // namespace
}  // namespace tumbro
