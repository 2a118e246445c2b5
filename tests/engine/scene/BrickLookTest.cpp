/*
 * Builds real nodes from the engine's pictures and templates and checks what the player would see.
 * Movement is tested by stepping the world in sixtieths of a second, so counts of frames stand for
 * time. Most tests compare a node's place, which the rules set, with what is shown there, which
 * may lag behind, be cut off or be drawn by another node.
 */
#include <gtest/gtest.h>

#include "engine/Prepare.h"
#include "engine/scene/BrickBody.h"
#include "engine/scene/BrickDesign.h"
#include "engine/scene/GameView.h"
#include "engine/scene/MonsterPart.h"
#include "engine/scene/RisingPointText.h"
#include "platform/base/Services.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

class BrickLookTest : public testing::Test {
 protected:
  Services services;
  World& world = The<World>();

  BrickLookTest() {
    // Faults reported by the world become test failures. This is set before PrepareEngine so that
    // those raised while preparing count as well.
    world.fault = [](const std::string& text) { ADD_FAILURE() << text; };
    PrepareEngine();
  }
  // The world is shared by all tests, so it must be left empty for the next one.
  ~BrickLookTest() override { world.Clear(); }

  void Frame(int count = 1) {
    while (count-- > 0) world.Frame(1 / 60.f);
  }
};

// Carries only two opposite corners into the world, which gives the right box as long as the node
// is not turned.
Box Covered(Node& node) {
  Vec2 half = node.Get<Image>()->NaturalSize() / 2;
  Matrix toWorld = node.ToWorld();
  Vec2 low = toWorld * (half * -1), high = toWorld * half;
  return {low.x, low.y, high.x, high.y};
}

TEST_F(BrickLookTest, EveryBrickFillsItsCells) {
  using Kind = BrickDesign::Kind;
  constexpr float overhang = .1f;  // rims and shadows stand out a little
  for (int skin = 0; skin < 3; ++skin) {
    for (Kind kind : {Kind::Plain, Kind::Bonus, Kind::Blowing, Kind::Present, Kind::Bird}) {
      int longest = kind == Kind::Bird ? 1 : kind == Kind::Present ? 2 : 4;
      for (int length = 1; length <= longest; ++length) {
        BrickDesign design{kind, length, length, skin};
        SCOPED_TRACE(design.Picture());
        ASSERT_TRUE(The<Pictures>().Has(design.Picture()));
        Node& brick = MakeBrick(design, world.Scene(), {BrickX(2, length), 5});
        Box box = Covered(*brick.Child("Front"));
        // Cells are centred on whole numbers, so column 2 begins at 1.5. A brick of length 3 ends
        // at 4.5 and has its middle at 3.
        EXPECT_NEAR(box.left, 1.5f, overhang);
        EXPECT_NEAR(box.right, 1.5f + float(length), overhang);
        EXPECT_NEAR(box.Centre().y, 5, overhang);
        world.DestroyNow(brick);
      }
    }
  }
}

TEST_F(BrickLookTest, TheComingRowSleepsBelowItsColumns) {
  Node& monster = The<Templates>().Make("engine/BoardMonster", world.Scene());
  for (int length = 1; length <= 4; ++length) {
    Node& next = MakeNextBrick(length, 3, 0, monster);
    EXPECT_NEAR(next.WorldPosition().x, BrickX(3, length), .02f);
    EXPECT_LT(next.WorldPosition().y, -1);
    // The digit must stay at this index of the name, so a new naming scheme has to keep thirteen
    // characters before it.
    EXPECT_EQ(next.name.at(13), char('0' + length)) << "a change of skin reads the length there";
  }
}

TEST_F(BrickLookTest, AHeldBrickStaysInItsRoomAndComesToRestInItsCell) {
  Node& brick = MakeBrick({}, world.Scene(), {2, 0});
  auto& body = *brick.Get<BrickBody>();
  body.Take(1, 4);
  // The finger jumps from one end of the room to the other. The brick follows with a delay and
  // must not swing past 1 or 4 on the way.
  for (float finger : {3.f, 4.f, 4.f, 1.f, 1.f, 4.f, 3.4f}) {
    brick.place.position.x = finger;
    for (int i = 0; i < 4; ++i) {
      Frame();
      EXPECT_GE(body.ShownX(), 1);
      EXPECT_LE(body.ShownX(), 4);
    }
  }
  EXPECT_NEAR(body.ShownX(), 3.4f, .1f);
  brick.place.position.x = 3;
  body.Drop();
  Frame();
  EXPECT_GT(body.ShownX(), 3.01f) << "it swings into its place";
  Frame(60);
  // Exact equality: after a second the swing has to have ended, not just become small.
  EXPECT_EQ(body.ShownX(), 3);
}

TEST_F(BrickLookTest, ARisingBrickComesOutFromUnderTheLip) {
  Node& brick = MakeBrick({}, world.Scene(), {2, -1});
  auto lowest = [&] {
    Look look;
    brick.Get<BrickBody>()->Inherit(look);
    return look.clip.bottom;
  };
  // Below the board the brick is cut off at the lip. Once it is in row 0 the lower edge of the
  // clip is far away, so nothing is cut.
  EXPECT_NEAR(lowest(), -.56f, .01f);
  brick.place.position.y = 0;
  EXPECT_LT(lowest(), -100);
}

TEST_F(BrickLookTest, PointsRiseForASecond) {
  // A Ref is needed because the text destroys its own node; it turns empty, where a plain
  // reference would dangle.
  Ref<Node> points = The<Templates>().Make("engine/RisingPointText", world.Scene());
  points->Get<RisingPointText>()->Setup("24", {1, 1, 0, 1});
  Frame(45);
  EXPECT_EQ(points->Get<Label>()->text, "24");
  EXPECT_EQ(points->Get<Label>()->colour.a, 1);
  // 45 frames are .75 of a second, so it rises one unit a second, still opaque. It fades by frame
  // 54 and is gone by frame 62.
  EXPECT_NEAR(points->place.position.y, .75f, .02f);
  Frame(9);
  EXPECT_LT(points->Get<Label>()->colour.a, .6f);
  Frame(8);
  EXPECT_FALSE(points);
}

TEST_F(BrickLookTest, TheMonstersTeethFollowTheirNodes) {
  Node& monster = The<Templates>().Make("engine/BoardMonster", world.Scene());
  Node& teeth = *monster.Child("MonsterOrgans/pnlMonsterMouth/imgMonsterTopTeeth");
  teeth.place.position.y = .45f;
  Painter painter;
  // Painting passes the node's place on to the rig of the body, so the rig can be checked only
  // afterwards.
  teeth.Get<MonsterPart>()->Paint(painter, {});
  EXPECT_NEAR(monster.Child("Body")->Get<Rig>()->PartNamed("teeth-top").move.y, 20, 1);
}

TEST(GameViewTest, ShowsTheWholeBoardOnEveryScreen) {
  EXPECT_FLOAT_EQ(GameView::HalfHeight(2048 / 1536.f), 8.8f);
  EXPECT_FLOAT_EQ(GameView::HalfHeight(1920 / 1080.f), 8.8f);
  EXPECT_FLOAT_EQ(GameView::HalfHeight(2), 10.8f);
  EXPECT_FLOAT_EQ(GameView::HalfHeight(2400 / 1080.f), 10.8f);
  // The bricks need a half width of 4.8. A half height of 10.8 would leave 10.8 / 2.6 = 4.15 here,
  // so it has to grow to at least 12.48.
  EXPECT_GE(GameView::HalfHeight(2.6f) / 2.6f, 4.8f) << "an even narrower one sees more instead";
}

}  // namespace
}  // namespace tumbro
