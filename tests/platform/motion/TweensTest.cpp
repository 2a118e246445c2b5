/*
 * Starts tweens on one node, steps the world by sixtieths of a second and checks where the node is
 * and which callbacks came. A tenth of a second is thus 6 frames, and the frame counts below are
 * chosen to lie just before or after an end. Several cases change, cancel or destroy things
 * midway, since the list of tweens has to stay sound while it runs.
 */
#include "platform/motion/Tweens.h"

#include <gtest/gtest.h>

#include "platform/base/Services.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Image.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

class TweensTest : public testing::Test {
 protected:
  Services services;
  World& world = The<World>();
  Tweens& tweens = The<Tweens>();
  Node& node = world.Scene().Add("node");
  // Refers into the node, so it must not be read once the node is destroyed.
  Vec2& at = node.place.position;

  void Frames(int n) {
    for (int i = 0; i < n; ++i) world.Frame(1 / 60.f);
  }
};

TEST_F(TweensTest, EndsExactlyOnTargetAfterItsFrames) {
  // Numbers that floats can't hold exactly, with a curve that overshoots: the last frame has to
  // set the target itself, not a sum that comes near it.
  at = {.1f, .7f};
  int completed = 0;
  tweens.MoveTo(node, {3.3f, -2.1f}, .5f).Eased("easeOutBack").OnComplete([&] { ++completed; });
  Frames(29);
  EXPECT_EQ(completed, 0);
  Frames(1);
  EXPECT_EQ(completed, 1);
  EXPECT_EQ(at, (Vec2{3.3f, -2.1f}));
  EXPECT_FALSE(tweens.IsMoving(node));
  EXPECT_EQ(tweens.Count(), 0u);
}

TEST_F(TweensTest, ReadsTheStartWhenTheDelayHasPassed) {
  int started = 0;
  tweens.MoveBy(node, {0, -2}, .1f).Delayed(.5f).OnStart([&] { ++started; });
  EXPECT_TRUE(tweens.IsMoving(node));
  Frames(20);
  EXPECT_EQ(started, 0);
  // Moved by hand at frame 20, before the delay ends at 30. The move starts from here, so it ends
  // at 10 - 2 = 8.
  at = {4, 10};
  Frames(40);
  EXPECT_EQ(started, 1);
  EXPECT_EQ(at, (Vec2{4, 8}));
}

TEST_F(TweensTest, TwoOfOneKindWithDifferentDelaysBothHappen) {
  tweens.MoveBy(node, {2, 0}, .1f);
  tweens.MoveBy(node, {1, 0}, .1f).Delayed(.3f);
  tweens.MoveBy(node, {0, 5}, .4f);
  Frames(30);
  // The delayed move adds its 1 to the 2 already gone, and the one on y runs beside both without
  // undoing their x.
  EXPECT_EQ(at, (Vec2{3, 5}));
}

TEST_F(TweensTest, RepeatsAndGoesBackAndForth) {
  struct Case {
    std::function<void(Tween&)> set;
    int frames;  // until it ends
    float end;
  };
  // One round is 10 frames. Two ways end back at 0, three at 1. A delay counts once, 10 + 2 * 10 =
  // 30, or before each round when the second argument is true, 2 * (10 + 10) = 40.
  Case cases[] = {
      {[](Tween& t) { t.Repeated(3); }, 30, 1},
      {[](Tween& t) { t.BackAndForth(2); }, 20, 0},
      {[](Tween& t) { t.BackAndForth(3); }, 30, 1},
      {[](Tween& t) { t.Repeated(2).Delayed(10 / 60.f); }, 30, 1},
      {[](Tween& t) { t.Repeated(2).Delayed(10 / 60.f, true); }, 40, 1},
  };
  for (const Case& each : cases) {
    at = {};
    int completed = 0;
    each.set(tweens.MoveTo(node, {1, 0}, 10 / 60.f).OnComplete([&] { ++completed; }));
    // One frame short of the end, so that a tween that finishes early is caught as well as one
    // that finishes late.
    Frames(each.frames - 1);
    EXPECT_EQ(completed, 0) << each.frames;
    Frames(1);
    EXPECT_EQ(completed, 1) << each.frames;
    EXPECT_EQ(at.x, each.end) << each.frames;
  }
  tweens.MoveTo(node, {1, 0}, .1f).BackAndForth();
  Frames(1000);
  EXPECT_TRUE(tweens.IsMoving(node));
}

TEST_F(TweensTest, GameTimeCanStandStillWhileRealTimeGoesOn) {
  world.clock.scale = 0;
  tweens.MoveTo(node, {5, 5}, .1f);
  tweens.ScaleTo(node, {2, 2}, .1f).InRealTime();
  Frames(10);
  EXPECT_EQ(at, (Vec2{0, 0}));
  EXPECT_EQ(node.place.scale, (Vec2{2, 2}));
}

TEST_F(TweensTest, EndsWithItsObject) {
  int calls = 0;
  tweens.MoveTo(node, {1, 1}, .2f).OnUpdate([&] { ++calls; }).OnComplete([&] { calls += 100; });
  Frames(2);
  world.DestroyNow(node);
  Frames(30);
  // Two updates from before the node went; a completion would have added 100.
  EXPECT_EQ(calls, 2);
  EXPECT_EQ(tweens.Count(), 0u);
}

TEST_F(TweensTest, CallbacksMayAddCancelAndDestroy) {
  Node& other = world.Scene().Add("other");
  Ref<Node> gone = other;
  bool chained = false;
  tweens.MoveTo(node, {1, 0}, .1f).OnComplete([&] {
    // The finished tween no longer counts when its own callback runs.
    EXPECT_FALSE(tweens.IsMoving(node));
    // Enough to make the list grow while it is being gone through. Cancel then removes them all,
    // so x stays at 1, and only the value started after it goes on.
    for (int i = 0; i < 100; ++i) tweens.MoveTo(node, {2, 0}, .1f);
    tweens.Cancel(node);
    // Holds what the last call said, so it ends true only if the last value is exactly 1.
    tweens.ValueTo(node, 0, 1, .1f, [&](float value) { chained = value == 1; });
    world.DestroyNow(other);
  });
  tweens.MoveTo(other, {1, 0}, 1).OnComplete([] { FAIL(); });
  Frames(15);
  EXPECT_TRUE(chained);
  EXPECT_FALSE(gone);
  EXPECT_EQ(at, (Vec2{1, 0}));
}

TEST_F(TweensTest, CancelsByObjectNameAndId) {
  Node& other = world.Scene().Add("other");
  tweens.MoveTo(node, {1, 0}, 1).Named("slide");
  int turning = tweens.RotateTo(node, 90, 1).Id();
  Ref<Tween> theirs = tweens.MoveTo(other, {1, 0}, 1).Named("slide");
  // Only this node's slide goes: its turning and the other node's slide of the same name stay.
  // CancelByName later asks for no node and reaches the other one.
  tweens.Cancel(node, "slide");
  EXPECT_FALSE(tweens.IsMoving(node, "slide"));
  EXPECT_TRUE(tweens.IsMoving(node));
  EXPECT_TRUE(theirs);
  tweens.Cancel(turning);
  EXPECT_FALSE(tweens.IsMoving(node));
  tweens.CancelByName("slide");
  EXPECT_FALSE(theirs);
}

TEST_F(TweensTest, ShakesThatOverlapLeaveNoTrace) {
  at = {3, 4};
  tweens.ShakePosition(node, {1, 1}, .5f);
  Frames(5);
  EXPECT_NE(at, (Vec2{3, 4}));
  // Starts while the first shake has the node out of place; taking that for the resting place
  // would leave it off {3, 4} for good.
  tweens.ShakePosition(node, {1, 1}, .5f);
  Frames(60);
  EXPECT_EQ(at, (Vec2{3, 4}));

  tweens.PunchPosition(node, {1, 1}, .5f);
  Frames(5);
  // No frame follows, so cancelling itself must take back the push.
  tweens.Cancel(node);
  EXPECT_EQ(at, (Vec2{3, 4}));
}

TEST_F(TweensTest, GoesThroughThePointsOfAPath) {
  at = {0, 0};
  // More than the 7.07 from the start to the middle point, so the first update already replaces
  // it. The smallest distance is kept because no frame need fall exactly on the point.
  float nearest = 9;
  tweens.MoveAlong(node, {{5, 5}, {10, 0}}, 1).OnUpdate([&] {
    nearest = std::min(nearest, (at - Vec2{5, 5}).Length());
  });
  Frames(30);
  EXPECT_NEAR(at.x, 5, .2f);
  Frames(31);
  EXPECT_LT(nearest, .2f);
  EXPECT_EQ(at, (Vec2{10, 0}));
}

TEST_F(TweensTest, ColoursAndFadesWhatIsAskedFor) {
  Visible& own = node.Add<Image>();
  Visible& below = node.Add("below").Add<Image>();
  tweens.ColourTo(node, {1, 0, 0, 1}, .1f);
  Frames(10);
  EXPECT_EQ(own.colour, (Colour{1, 0, 0, 1}));
  // Colouring stops at the node, while fading goes down to its children and leaves red, green and
  // blue alone.
  EXPECT_EQ(below.colour, Colour{});
  tweens.FadeTo(node, .5f, .1f);
  Frames(10);
  EXPECT_EQ(own.colour, (Colour{1, 0, 0, .5f}));
  EXPECT_EQ(below.colour.a, .5f);
  auto& group = node.Add<FadeGroup>();
  // With a group on the node the fade goes to the group's alpha and the colours keep their .5.
  tweens.FadeTo(node, 0, .1f);
  Frames(10);
  EXPECT_EQ(group.alpha, 0);
  EXPECT_EQ(own.colour.a, .5f);
}

TEST_F(TweensTest, AFaultInACallbackDoesNotStopTheOthers) {
  std::string heard;
  world.fault = [&](const std::string& text) { heard = text; };
  // Throws at each update, yet this tween must still arrive, as must the one beside it.
  tweens.MoveTo(node, {1, 0}, .1f).OnUpdate([] { throw std::runtime_error("no honey"); });
  tweens.ScaleTo(node, {2, 2}, .1f);
  Frames(10);
  EXPECT_NE(heard.find("no honey"), heard.npos);
  EXPECT_EQ(at, (Vec2{1, 0}));
  EXPECT_EQ(node.place.scale, (Vec2{2, 2}));
}

}  // namespace
}  // namespace tumbro
