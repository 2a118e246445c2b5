/*
 * Tests how queued animations start and how long those already running hold the turn. Each test
 * queues work or registers a booster animation, lets ProcessAnimList start what it may, and then
 * steps the world in frames of a sixtieth of a second. AnimationInProgress tells whether the turn
 * is still held, and the ids that reach the removed callback tell which bricks' records have
 * ended.
 */
#include "engine/turn/AnimManager.h"

#include <gtest/gtest.h>

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

struct Host : Component {};

struct AnimManagerTest : testing::Test {
  // Members are built in the order of declaration, so the services exist before the references
  // below are looked up.
  Services services;
  World& world = The<World>();
  AnimManager& queue = The<AnimManager>();
  AnimTimingManager& running = The<AnimTimingManager>();
  std::vector<int32_t> removed;

  AnimManagerTest() {
    running.host = world.Scene().Add<Host>();
    running.removed = [this](int32_t brickId) { removed.push_back(brickId); };
  }
  ~AnimManagerTest() override { world.Clear(); }

  void Pass(float seconds) {
    // Rounds to whole frames: .35 seconds give 21 frames and .15 give 9. Without the added half, a
    // product just under a whole number would lose a frame.
    for (int i = int(seconds * 60 + .5f); i > 0; --i) world.Frame(1 / 60.f);
  }
  void MoveAway(Node& node, int32_t id) {
    queue.Enqueue(std::make_shared<Anim>(&node, AnimType{id, AnimTypeEnum::DestroyRow}, [](Node& brick) -> Tween& {
      return The<Tweens>().MoveBy(brick, {0, 1}, .3f);
    }));
  }
};

TEST_F(AnimManagerTest, TheQueueWaitsForWhatRunsAndThenGoesAtOnce) {
  std::string order;
  running.AddBoosterAnimation(AnimTypeEnum::BoosterBlowing);
  for (const char* name : {"a", "b"}) queue.Enqueue(std::make_shared<EffectCommand>([&, name] { order += name; }));
  queue.ProcessAnimList();
  EXPECT_EQ(order, "");
  running.RemoveBoosterAnimation(AnimTypeEnum::BoosterBlowing);
  queue.ProcessAnimList();
  EXPECT_EQ(order, "ab");
}

TEST_F(AnimManagerTest, ARemovedBrickHoldsTheTurnUntilItHasBeenSeenLeaving) {
  MoveAway(world.Scene().Add("5"), 5);
  queue.ProcessAnimList();
  // The tween takes .3 seconds, yet after .35 the turn is still held. The record ends only between
  // .35 and .5 seconds, and the id is reported by then.
  Pass(.35f);
  EXPECT_TRUE(running.AnimationInProgress());
  Pass(.15f);
  EXPECT_FALSE(running.AnimationInProgress());
  EXPECT_EQ(removed, std::vector{5});
}

TEST_F(AnimManagerTest, ABrickThatVanishesHoldsNothing) {
  Node& early = world.Scene().Add("5");
  Node& late = world.Scene().Add("9");
  MoveAway(early, 5);
  MoveAway(late, 9);
  // One node goes before its animation has started, the other while its tween runs. Both paths
  // must still report the id and let go of the turn.
  world.DestroyNow(early);
  queue.ProcessAnimList();
  Pass(.1f);
  world.DestroyNow(late);
  Pass(.1f);
  EXPECT_FALSE(running.AnimationInProgress());
  EXPECT_EQ(removed, (std::vector{5, 9})) << "their records go all the same";
}

TEST_F(AnimManagerTest, AnEndAfterAResetTakesNobodysBrick) {
  MoveAway(world.Scene().Add("5"), 5);
  queue.ProcessAnimList();
  Pass(.35f);
  // The reset falls between the end of the tween and the report of the id, the gap in which a late
  // end could still name a brick.
  running.resetAnimList();
  Pass(.2f);
  EXPECT_EQ(removed, std::vector<int32_t>{}) << "a new game may have a brick 5 by now";
}

TEST_F(AnimManagerTest, ALightedRowHoldsTheTurnForHalfASecond) {
  running.AddBoosterAnimation(AnimTypeEnum::HighlightRow);
  running.RemoveBoosterAnimation(AnimTypeEnum::HighlightRow);
  Pass(.45f);
  EXPECT_TRUE(running.AnimationInProgress());
  Pass(.1f);
  EXPECT_FALSE(running.AnimationInProgress());
}

}  // namespace
}  // namespace tumbro
