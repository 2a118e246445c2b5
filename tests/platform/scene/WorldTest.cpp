/*
 * Pins down what a world promises its components: the order of their callbacks, when destruction
 * takes effect, how delayed and posted calls run, and how nodes are placed. Tests add tracers,
 * change something, run frames by hand and compare the text that TakeTrace returns, which also
 * empties it for the next step. The fixture clears the shared trace first, as it outlives each
 * test's world. Faults go into a string instead of ending the test.
 */
#include <gtest/gtest.h>

#include <thread>

#include "platform/scene/Trace.h"

namespace tumbro {
namespace {

struct WorldTest : testing::Test {
  World world;
  std::string faults;

  WorldTest() {
    Tracer::trace.clear();
    world.fault = [this](const std::string& text) { faults += text + '\n'; };
  }
  Tracer& Add(const char* name, Node& parent) { return parent.Add(name).Add<Tracer>(name); }
  Tracer& Add(const char* name) { return Add(name, world.Scene()); }
};

TEST_F(WorldTest, AComponentsLifeInOrder) {
  auto& a = Add("a");
  a.updates = true;
  // Created and BecameEnabled come at once, within Add; Started waits for the next frame.
  EXPECT_EQ(TakeTrace(), "a:created a:on ");
  world.Frame(.1f);
  EXPECT_EQ(TakeTrace(), "a:started a:update a:late ");
  a.SetEnabled(false);
  world.Frame(.1f);
  EXPECT_EQ(TakeTrace(), "a:off ");
  a.node->SetActive(false);
  a.SetEnabled(true);
  // A component is on only if it is enabled and its node is active, so enabling it under a hidden
  // node says nothing yet.
  EXPECT_EQ(TakeTrace(), "");
  a.node->SetActive(true);
  EXPECT_EQ(TakeTrace(), "a:on ");
  // Destroy only marks the node. It still gets its updates in the next frame and goes after them,
  // which is why nothing is written before that.
  world.Destroy(*a.node);
  EXPECT_EQ(TakeTrace(), "");
  world.Frame(.1f);
  EXPECT_EQ(TakeTrace(), "a:update a:late a:off a:destroyed ");
}

TEST_F(WorldTest, WhatIsReplacedIsntPaintedBesideWhatReplacesIt) {
  Node* row = &world.Scene().Add("row");
  size_t painted = 0;
  world.During(Phase::Paint, [&] { painted = world.Scene().Children().size(); });
  // The new row is added before the old one is handed to Destroy, so for a moment there are two.
  // Paint comes later in the same frame and must count one, so marked nodes have to go between the
  // two phases.
  world.During(Phase::Tweens, [&] { world.Destroy(*std::exchange(row, &world.Scene().Add("row"))); });
  world.Frame(.1f);
  EXPECT_EQ(painted, 1u);
}

TEST_F(WorldTest, AHiddenTreeIsCreatedWhenItFirstShows) {
  auto& top = world.Scene().Add("top");
  top.SetActive(false);
  Add("a", top);
  Add("b", top);
  EXPECT_EQ(TakeTrace(), "");
  top.SetActive(true);
  // The whole tree is created before any part of it is switched on, so a component can count on
  // its neighbours having been created when BecameEnabled comes.
  EXPECT_EQ(TakeTrace(), "a:created b:created a:on b:on ");
}

TEST_F(WorldTest, DestructionEmptiesRefsAfterTheLastCallback) {
  auto& top = world.Scene().Add("top");
  Ref<Tracer> a = Add("a", top);
  Ref<Tracer> b = Add("b", top);
  // By now a has had its own ":destroyed", yet the reference to it still holds, because references
  // are emptied only after the last callback of the whole tree.
  b->onDestroyed = [&] { Tracer::trace += a ? "a-is-there " : "a-is-gone "; };
  TakeTrace();
  world.DestroyNow(top);
  EXPECT_EQ(TakeTrace(), "a:off b:off a:destroyed b:destroyed a-is-there ");
  EXPECT_FALSE(a);
  EXPECT_FALSE(b);
  // Using an empty reference throws instead of reaching into freed memory.
  EXPECT_THROW(a->Say(""), EmptyRef);
}

TEST_F(WorldTest, LastCallbacksMayDestroyMore) {
  auto& top = world.Scene().Add("top");
  auto& a = Add("a", top);
  auto& b = Add("b", top);
  auto& other = Add("other");
  // The callback runs while a is already being destroyed. Destroying it again must do nothing, and
  // neither SetActive nor MoveTo may bring it back, so Kept() stays empty. The parent and the
  // other nodes may still be destroyed from here, and each tracer reports its end just once.
  a.onDestroyed = [&] {
    world.DestroyNow(*a.node);
    world.DestroyNow(*b.node);
    world.DestroyNow(top);
    world.DestroyNow(*other.node);
    a.node->SetActive(true);
    a.node->MoveTo(world.Kept());
  };
  TakeTrace();
  world.DestroyNow(*a.node);
  world.Frame(.1f);
  EXPECT_EQ(TakeTrace(), "a:off a:destroyed b:off b:destroyed other:off other:destroyed ");
  EXPECT_TRUE(world.Scene().Children().empty());
  EXPECT_TRUE(world.Kept().Children().empty());
}

TEST_F(WorldTest, SearchesPassOverWhatIsHiddenOrMarkedForDestruction) {
  auto& old = Add("12");
  old.node->tag = "Brick";
  world.Destroy(*old.node);
  // The marked node is still in the tree until the next frame, but searches must not return it.
  // Otherwise a new node of the same name would be hidden behind the old one.
  EXPECT_EQ(world.Find("12"), nullptr);
  auto& fresh = Add("12");
  fresh.node->tag = "Brick";
  EXPECT_EQ(world.Find("12"), fresh.node);
  EXPECT_EQ(world.FindWithTag("Brick"), std::vector{fresh.node});
  EXPECT_EQ(world.FindComponent<Tracer>(), &fresh);
  fresh.node->SetActive(false);
  EXPECT_EQ(world.Find("12"), nullptr);
  // Passing true takes in what is hidden but not what is marked, so only fresh is counted. Child
  // likewise finds the hidden node and passes over the marked one.
  EXPECT_EQ(world.FindComponents<Tracer>(true).size(), 1u);
  EXPECT_EQ(world.Scene().Child("12"), fresh.node);
}

TEST_F(WorldTest, AFaultIsNamedAndTheGameGoesOn) {
  auto& a = Add("a");
  a.After(0, [] { throw std::runtime_error("boom"); });
  // Due in the same frame as the call that throws; it must still run after the fault is reported
  // under the node's name.
  a.After(0, [&] { a.Say(":next"); });
  world.Frame(.1f);
  EXPECT_NE(faults.find("\"a\": boom"), faults.npos) << faults;
  EXPECT_NE(TakeTrace().find("a:next"), std::string::npos);
}

TEST_F(WorldTest, DelayedCallsFollowTheGamesClock) {
  auto& a = Add("a");
  TakeTrace();
  a.After(.25, [&] { a.Say(":once"); });
  a.Every(
      .2, [&] { a.Say(":tick"); }, "tick");
  a.After(
      .1, [&] { a.Say(":never"); }, "bubble");
  // Calls are cancelled by the name they were given, so "tick" goes on.
  a.CancelCalls("bubble");
  EXPECT_TRUE(a.HasCall("tick"));
  EXPECT_FALSE(a.HasCall("bubble"));
  world.Frame(.1f);
  TakeTrace();
  world.clock.scale = 0;
  // With a scale of 0 the game's clock stands still at .1, so five frames bring no call closer.
  for (int i = 0; i < 5; ++i) world.Frame(.1f);
  EXPECT_EQ(TakeTrace(), "");
  world.clock.scale = 1;
  a.node->SetActive(false);  // they go on while it is hidden
  TakeTrace();
  // The two frames take the game's clock from .1 to .25 and then .41. By then the single call at
  // .25 has come, and the repeated one twice, for .2 and .4.
  world.Frame(.15f);
  world.Frame(.16f);
  EXPECT_EQ(TakeTrace(), "a:once a:tick a:tick ");
  world.Destroy(*a.node);
  world.Frame(1);
  world.Frame(1);
  // The marked node's call still runs in the frame that ends it. There is no ":off", as the node
  // was hidden before, and the second frame adds nothing.
  EXPECT_EQ(TakeTrace(), "a:tick a:destroyed ");
}

TEST_F(WorldTest, PostedCallsRunAtTheNextFramesStart) {
  auto& a = Add("a");
  a.updates = true;
  // Joining the thread first makes sure the call is waiting when the frame begins. It then runs
  // ahead of even Started.
  std::thread([&] { world.Post([&] { a.Say(":posted"); }); }).join();
  TakeTrace();
  world.Frame(.1f);
  EXPECT_EQ(TakeTrace(), "a:posted a:started a:update a:late ");
}

TEST_F(WorldTest, ClearingSparesOnlyWhatIsKept) {
  Add("a");
  Add("b");
  auto& next = Add("next");
  Add("kept", world.Kept());
  TakeTrace();
  // Works at once, without a frame, and spares the node it is given as well as what is kept. Clear
  // then takes both, the scene before the kept nodes.
  world.ClearScene(next.node);
  EXPECT_EQ(TakeTrace(), "a:off b:off a:destroyed b:destroyed ");
  world.Clear();
  EXPECT_EQ(TakeTrace(), "next:off next:destroyed kept:off kept:destroyed ");
}

TEST_F(WorldTest, RealTimeCountsThePauseAndGameTimeDoesNot) {
  world.clock.scale = .5f;
  // The first number is the real time passed and the second the step for the game. The scale
  // applies only to the latter: .1 * .5 = .05.
  world.Frame(60, .1f);
  EXPECT_FLOAT_EQ(world.clock.realDelta, 60);
  EXPECT_FLOAT_EQ(world.clock.delta, .05f);
  EXPECT_DOUBLE_EQ(world.clock.realTime, 60);
}

TEST_F(WorldTest, ANodeKeepsItsWorldPlaceWhenItMoves) {
  auto& from = world.Scene().Add("from");
  from.place.position = {3, 4};
  from.place.rotation = 90;
  from.place.scale = {2, 2};
  auto& to = world.Scene().Add("to");
  to.place.position = {-1, 0};
  // A negative scale mirrors the new parent, so the move has to work out a mirrored local place,
  // not just a new position and angle.
  to.place.scale = {-1, 1};
  auto& child = from.Add("child");
  child.place.position = {1, 0};
  Matrix before = child.ToWorld();
  child.MoveTo(to, true);
  Matrix after = child.ToWorld();
  // The origin and one point on each axis fix a flat transform completely, so three points are
  // enough to compare.
  for (Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}}) {
    EXPECT_NEAR((before * corner).x, (after * corner).x, 1e-5);
    EXPECT_NEAR((before * corner).y, (after * corner).y, 1e-5);
  }
}

TEST_F(WorldTest, AnchorsPlaceAndStretch) {
  // The anchors are fractions of the parent, here 100 by 200 around its middle; size is added to
  // the span between them, and position moves the pivot from the anchor point. In the third case
  // the span is the whole top edge: the width is 100 - 10 = 90 and the pivot lies at 100 - 5 = 95.
  // In the fourth the corner (50, -100) moved by (-8, 8) gives (42, -92).
  struct Case {
    Vec2 anchorMin, anchorMax, pivot, position, size;
    Vec2 origin, extent;
  } cases[] = {
      {{.5f, .5f}, {.5f, .5f}, {.5f, .5f}, {10, 0}, {20, 20}, {10, 0}, {20, 20}},
      {{0, 0}, {1, 1}, {.5f, .5f}, {0, 0}, {0, 0}, {0, 0}, {100, 200}},
      {{0, 1}, {1, 1}, {.5f, 1}, {0, -5}, {-10, 30}, {0, 95}, {90, 30}},
      {{1, 0}, {1, 0}, {1, 0}, {-8, 8}, {16, 16}, {42, -92}, {16, 16}},
  };
  auto& parent = world.Scene().Add("parent");
  parent.place.size = {100, 200};
  auto& child = parent.Add("child");
  for (auto& c : cases) {
    child.place.anchorMin = c.anchorMin;
    child.place.anchorMax = c.anchorMax;
    child.place.pivot = c.pivot;
    child.place.position = c.position;
    child.place.size = c.size;
    EXPECT_EQ(child.WorldPosition(), c.origin);
    EXPECT_EQ(child.Extent(), c.extent);
  }
}

}  // namespace
}  // namespace tumbro
