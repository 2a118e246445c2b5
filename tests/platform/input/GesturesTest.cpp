/*
 * Checks how touches become taps and drags for the brick under the finger. The fingers act on
 * Pointers, Gestures turns that into calls to the GestureListener on the touched node, and Brick
 * writes them down in one string, so the order of calls is checked as well.
 */
#include "platform/input/Gestures.h"

#include "platform/input/Colliders.h"
#include "platform/input/Fingers.h"
#include "platform/input/Touchable.h"

namespace tumbro {
namespace {

struct Brick : Component, GestureListener {
  std::string heard;
  Vec2 last;

  void FingerDown(const Pointer&) override { heard += "down "; }
  void FingerUp(const Pointer&) override { heard += "up "; }
  void Tapped(const Pointer&) override { heard += "tap "; }
  void Dragged(const DragGesture& drag) override {
    // The names have to follow the order of the drag's phases, since the phase serves as index.
    heard += std::array{"started ", "updated ", "ended ", "failed "}[size_t(drag.phase)];
    last = drag.finger.world;
  }
};

class GesturesTest : public Fingers {
 protected:
  Gestures& gestures = scene.Add("TouchInput").Add<Gestures>();
  Brick& brick = scene.Add("12").Add<Brick>();
  BoxCollider& box = brick.node->Add<BoxCollider>();
  // The centre of the screen is the world's origin, where the brick stands.
  Vec2 middle{540, 960};
};

TEST_F(GesturesTest, ADragTellsItsPhasesToWhatItBeganOn) {
  // Three moves of 100 pixels: the first starts the drag, the other two update it. The release at
  // 350 pixels ends it at 350 / 100 = 3.5 world units.
  Slide(middle, middle + Vec2{300, 0}, 3);
  Press(middle, 1);  // a second finger changes nothing
  Release(middle, 1);
  Release(middle + Vec2{350, 0});
  EXPECT_EQ(brick.heard, "down started updated updated ended up ");
  EXPECT_FLOAT_EQ(brick.last.x, 3.5f);
}

TEST_F(GesturesTest, ATrembleIsATap) {
  Press(middle);
  // Four pixels are too few to start a drag.
  Move(middle + Vec2{4, 0});
  Release(middle + Vec2{4, 0});
  EXPECT_EQ(brick.heard, "down tap up ");
}

TEST_F(GesturesTest, SwitchedOffItLetsGoAndHearsNothing) {
  Slide(middle, middle + Vec2{100, 0}, 2);
  // Switching off ends the drag as failed and lets the finger go, so the release below adds no
  // second "up".
  gestures.node->SetActive(false);
  Release(middle);
  Tap(middle);
  EXPECT_EQ(brick.heard, "down started updated failed up ");
  gestures.node->SetActive(true);
  box.SetEnabled(false);
  Tap(middle);
  EXPECT_EQ(brick.heard, "down started updated failed up ") << "a brick under vines can't be touched";
  box.SetEnabled(true);
  brick.heard.clear();
  Press(middle);
  gestures.node->SetActive(false);
  EXPECT_EQ(brick.heard, "down up ") << "a brick that was only held is let go too";
}

TEST_F(GesturesTest, WidgetsKeepFingersFromTheScene) {
  // Covers the whole canvas, so the brick lies behind it.
  Box("dialog", {0, 0}, {1080, 1920}).Add<Touchable>();
  Tap(middle);
  EXPECT_EQ(brick.heard, "");
  gestures.throughWidgets = true;
  Tap(middle);
  EXPECT_EQ(brick.heard, "down tap up ");
}

}  // namespace
}  // namespace tumbro
