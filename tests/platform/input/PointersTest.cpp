/*
 * Feeds made-up finger events in, steps frames, and compares either the pointers that come out or
 * the letters a Pad has written down. What is told to the pointers directly shows after the next
 * Frame, so the order of calls and the number of frames between them are part of what is checked.
 * APanelComes sets up a panel that appears over a button, for the rules on how soon a tap on it
 * counts.
 */
#include "platform/input/Pointers.h"

#include "platform/input/Colliders.h"
#include "platform/input/Fingers.h"
#include "platform/input/Touchable.h"
#include "platform/paint/Groups.h"

namespace tumbro {
namespace {

struct Pad : Touchable {
  // One letter per call in the order they came, so comparing the string checks order and number at
  // once; a small r is a release that no longer counts as inside.
  std::string heard;
  bool takesDrags = false;

  void Pressed(const Pointer&) override { heard += 'P'; }
  void Dragged(const Pointer&) override { heard += 'D'; }
  void Released(const Pointer&, bool inside) override { heard += inside ? 'R' : 'r'; }
  void Cancelled(const Pointer&) override { heard += 'C'; }
  bool WantsDrag(const Pointer&) const override { return takesDrags; }
};

using PointersTest = Fingers;

TEST_F(PointersTest, APressAndItsReleaseInOneFrameAreBothSeen) {
  // All three come before a frame, yet none may swallow another: the first frame shows the press
  // where it began, the second the end with the whole way in one delta, 120 - 100 = 20, and the
  // third nothing.
  pointers.Down(3, {100, 200});
  pointers.Move(3, {110, 200});
  pointers.Up(3, {120, 200});
  Frame();
  ASSERT_TRUE(pointers.Find(3));
  EXPECT_EQ(pointers.Find(3)->phase, Pointer::Phase::Began);
  EXPECT_EQ(pointers.Find(3)->position, (Vec2{100, 200}));
  Frame();
  EXPECT_EQ(pointers.Find(3)->phase, Pointer::Phase::Ended);
  EXPECT_EQ(pointers.Find(3)->delta, (Vec2{20, 0}));
  Frame();
  EXPECT_FALSE(pointers.First());
}

TEST_F(PointersTest, ASecondPressOfTheSameFingerEndsTheFirst) {
  Press({1, 1});
  // No Up came for the first press, so it is cancelled for one frame before the new one begins at
  // its own start.
  pointers.Down(0, {2, 2});
  Frame();
  EXPECT_EQ(pointers.First()->phase, Pointer::Phase::Cancelled);
  Frame();
  EXPECT_EQ(pointers.First()->phase, Pointer::Phase::Began);
  EXPECT_EQ(pointers.First()->start, (Vec2{2, 2}));
}

TEST_F(PointersTest, TheBackKeyShowsForOneFrame) {
  pointers.Back();
  EXPECT_FALSE(pointers.BackPressed());
  Frame();
  EXPECT_TRUE(pointers.BackPressed());
  Frame();
  EXPECT_FALSE(pointers.BackPressed());
}

TEST_F(PointersTest, TheTopmostGetsThePress) {
  auto& low = Box("low", {0, 0}, {400, 400}).Add<Pad>();
  auto& high = Box("high", {100, 100}, {100, 100}).Add<Pad>();
  Tap({150, 150});
  EXPECT_EQ(high.heard, "PR");
  EXPECT_EQ(low.heard, "");
  // A smaller z is nearer, so low wins although high was added after it.
  low.node->place.z = -1;
  Tap({150, 150});
  EXPECT_EQ(low.heard, "PR") << "nearer wins over later";
  high.node->Add<SortingGroup>().layer = 1;
  Tap({150, 150});
  EXPECT_EQ(high.heard, "PRPR") << "the layer wins over depth";
  high.interactable = false;
  Tap({150, 150});
  // low still has "PR" and high "PRPR", six letters together; a seventh would mean the tap got
  // through to one of them.
  EXPECT_EQ(low.heard + high.heard, "PRPRPR") << "one that doesn't answer still covers what is behind";
}

TEST_F(PointersTest, GroupsAndClippingDecideWhatCanBeTouched) {
  auto& behind = Box("behind", {0, 0}, {1000, 1000}).Add<Pad>();
  Node& panel = Box("panel", {0, 0}, {100, 100});
  auto& group = panel.Add<FadeGroup>();
  auto& inside = Box("inside", {0, 0}, {300, 100}, &panel).Add<Pad>();
  // Blocking is still on here, so the tap is swallowed: neither the child nor what lies behind
  // hears it.
  group.touchable = false;
  Tap({50, 50});
  EXPECT_EQ(inside.heard + behind.heard, "");
  group.blocksTouches = false;
  Tap({50, 50});
  EXPECT_EQ(behind.heard, "PR");
  group.touchable = group.blocksTouches = true;
  panel.Add<ClipBox>();
  // x = 200 is within the child's 300 but outside the panel's 100, so the clip box keeps the tap
  // from it.
  Tap({200, 50});
  EXPECT_EQ(inside.heard, "");
  Tap({50, 50});
  EXPECT_EQ(inside.heard, "PR");
}

TEST_F(PointersTest, AnOuterWidgetTakesOverADragButNotATap) {
  Node& list = Box("list", {0, 0}, {500, 500});
  auto& outer = list.Add<Pad>();
  outer.takesDrags = true;
  auto& inner = Box("inner", {0, 0}, {200, 200}, &list).Add<Pad>();
  Press({100, 100});
  Move({110, 100});
  Release({110, 100});
  EXPECT_EQ(inner.heard, "PDR");
  EXPECT_EQ(outer.heard, "");
  Press({100, 100});
  // 10 units were left to the inner pad, 50 are enough for the outer one: the inner hears C, the
  // outer P and D from the same move. After LetGo the outer hears C, and the rest of the gesture
  // reaches neither.
  Move({150, 100});
  Move({160, 100});
  pointers.LetGo(outer);
  Move({170, 100});
  Release({170, 100});
  EXPECT_EQ(inner.heard, "PDRPC");
  EXPECT_EQ(outer.heard, "PDDC");
}

TEST_F(PointersTest, WhatIsHiddenUnderAFingerIsCancelled) {
  auto& pad = Box("pad", {0, 0}, {100, 100}).Add<Pad>();
  Press({50, 50});
  pad.node->SetActive(false);
  Release({50, 50});
  EXPECT_EQ(pad.heard, "PC");
  pad.node->SetActive(true);
  Press({50, 50});
  pointers.CancelAll();
  Frame();
  EXPECT_EQ(pad.heard, "PCPC");
  Press({50, 50});
  // Nothing is compared after this, as the pad may be gone and its reference must not be read; the
  // frame and the release only have to pass without reaching it.
  world.Destroy(*pad.node);
  Frame();
  Release({50, 50});
}

// The panel covers the button, and its pad lies on the same spot, so one tap at onButton goes to
// whichever of the two is in front. Members are built in the order written: panel has to stand
// before pad, which is added to it.
struct APanelComes : Fingers {
  const Vec2 onButton{50, 50}, besideIt{400, 400}, onBoard{900, 900};
  Pad& button = Box("button", {0, 0}, {100, 100}).Add<Pad>();
  Node& panel = Box("panel", {0, 0}, {500, 500});
  Pad& pad = Box("pad", {0, 0}, {100, 100}, &panel).Add<Pad>();

  APanelComes() { panel.Add<Touchable>(); }
  void ComeAfterATap(Vec2 at) {
    panel.SetActive(false);
    // Lets earlier taps grow old, so that only the one made next can count as just before the
    // panel's coming.
    Frame(90);
    Tap(at);
    panel.SetActive(true);
  }
};

TEST_F(APanelComes, ItAnswersOnceItHasBeenSeen) {
  struct Case {
    const char* what;
    Vec2 before;
    std::vector<int> pauses;  // frames from one tap to the next
    std::string heard;
  };
  // After a tap on the button a pause of 20 frames is too short and 25 will do; when the panel
  // came by itself 30 is too short and 37 will do. Tapping too early starts the pause anew, but
  // not without limit: the fourth tap of 20, 20, 20, 10 is heard.
  for (auto& [what, before, pauses, heard] :
       std::vector<Case>{{"too early, and never later", onButton, {20, 90}, "PR"},
                         {"seen, and then it is as quick as ever", onButton, {25, 1, 1}, "PRPRPR"},
                         {"by itself over the board", onBoard, {30}, ""},
                         {"the same, and seen", onBoard, {37}, "PR"},
                         {"the finger doesn't rest", onButton, {20, 20, 20}, ""},
                         {"but may not wait for ever", onButton, {20, 20, 20, 10}, "PR"}}) {
    ComeAfterATap(before);
    pad.heard.clear();
    for (int frames : pauses) Frame(frames), Tap(onButton);
    EXPECT_EQ(pad.heard, heard) << what;
  }
}

TEST_F(APanelComes, TheBackKeyWaitsForItToo) {
  ComeAfterATap(onButton);
  // The first key comes about 20 frames after the panel and is refused; the second, more than 40
  // frames after it, is answered.
  for (bool answers : {false, true}) {
    Frame(20);
    pointers.Back();
    Frame();
    EXPECT_EQ(pointers.BackPressed(), answers);
    Frame(5);
  }
}

TEST_F(APanelComes, TheTapAfterTheOneThatClosedItIsLost) {
  for (auto [last, heard] : {std::pair{onButton, ""}, {besideIt, "PR"}}) {  // who hurries what goes by itself may go on
    ComeAfterATap(onButton);
    Frame(90);
    Tap(last);
    panel.SetActive(false);
    // ComeAfterATap has tapped the button while the panel was hidden, so those letters must go
    // first.
    button.heard.clear();
    Frame(10);
    Tap(onButton);
    EXPECT_EQ(button.heard, heard);
  }
}

TEST_F(APanelComes, ItsListRollsAtOnce) {
  pad.takesDrags = true;
  ComeAfterATap(onButton);
  Press(onButton);
  // The press is held back while the panel is new; a move of 40 settles that a drag is meant, and
  // P and D then come together.
  EXPECT_EQ(pad.heard, "");
  Move({90, 50});
  EXPECT_EQ(pad.heard, "PD");
}

TEST_F(PointersTest, ASlideIsNoTap) {
  auto& wide = Box("wide", {0, 0}, {500, 100}).Add<Pad>();
  // Both releases are well within the 500 wide pad; the way gone decides, so 40 still ends with R
  // and 70 with r.
  for (float way : {40.f, 70.f}) Press({50, 50}), Move({50 + way, 50}), Release({50 + way, 50});
  EXPECT_EQ(wide.heard, "PDRPDr");
}

TEST_F(PointersTest, ThingsInTheWorldAnswerWithTheirColliders) {
  Node& house = scene.Add("house");
  house.place.position = {2, 3};
  auto& pad = house.Add<Pad>();
  auto& roof = house.Add<CircleCollider>();
  // The middle of the screen plus 100 pixels for one unit of the world, with y going up. The
  // default circle holds a point 45 pixels off but not one at 45, 45, which is about 64 away.
  Vec2 middle{540 + 200, 960 + 300};
  Tap(middle + Vec2{45, 0});
  Tap(middle + Vec2{45, 45});
  EXPECT_EQ(pad.heard, "PR");
  roof.SetEnabled(false);
  Tap(middle);
  EXPECT_EQ(pad.heard, "PR");
}

}  // namespace
}  // namespace tumbro
