/*
 * Checks when moving shapes meet, which collider lies under a point, and how contacts are told.
 * FirstTouch gives the part of the way covered at the first meeting. The CollidersTest cases place
 * nodes in a scene and let frames pass, after which a ContactSensor calls what was added to its
 * began list.
 */
#include "platform/input/Colliders.h"

#include "platform/input/Fingers.h"

namespace tumbro {
namespace {

TEST(FirstTouch, FindsWhenAMovingShapeMeetsAnother) {
  struct Case {
    const char* name;
    Outline mover;
    Vec2 way;
    Outline other;
    float when;
  };
  Outline wall{{0, 0}, {.1f, 5}, 0};
  // The ball has radius .4 and the wall half a width of .1, so they touch when the ball's centre
  // is at -.5: 1.5 of the 4 units from -2. A 2 lies beyond the end of the way and means that they
  // don't meet, and a 0 that they touch at the start.
  for (const Case& c : std::initializer_list<Case>{
           {"a ball jumps over a thin wall", {{-2, 0}, {}, .4f}, {4, 0}, wall, 1.5f / 4},
           {"it stops short", {{-2, 0}, {}, .4f}, {1, 0}, wall, 2},
           {"it moves along", {{-2, 0}, {}, .4f}, {0, 4}, wall, 2},
           {"it is there already", {{0, 0}, {}, .4f}, {0, 0}, wall, 0},
           {"balls meet", {{0, 3}, {}, .5f}, {0, -4}, {{0, 0}, {}, .5f}, .5f},
           {"a ball passes a corner", {{-1, 1.9f}, {}, .5f}, {3, 0}, {{0, 0}, {1, 1.5f}, 0}, .1f},
           {"boxes", {{0, 5}, {.5f, .5f}, 0}, {0, -8}, {{.9f, 0}, {.5f, .5f}, 0}, .5f}}) {
    EXPECT_NEAR(FirstTouch(c.mover, c.way, c.other), c.when, c.when == .1f ? .12f : .001f) << c.name;
  }
}

class CollidersTest : public Fingers {
 protected:
  BoxCollider& Brick(const char* name, Vec2 at, Vec2 size = {1, 1}) {
    Node& node = scene.Add(name);
    node.tag = "Brick";
    node.place.position = at;
    auto& box = node.Add<BoxCollider>();
    box.size = size;
    return box;
  }
};

TEST_F(CollidersTest, PicksTheNearestThatIsOn) {
  auto& far = Brick("far", {0, 0}, {4, 4});
  auto& near = Brick("near", {.5f, 0});
  near.node->place.z = -1;
  // Turned by 45 degrees, the unit box reaches about .71 up and sideways from its centre. So {.5,
  // .6} is inside though it would be outside the unturned box, and {.95, .45} is the other way
  // round.
  near.node->place.rotation = 45;
  auto at = [](Vec2 point) { return The<Colliders>().At(point); };
  EXPECT_EQ(at({.5f, .6f}), &near);
  EXPECT_EQ(at({.95f, .45f}), &far) << "outside the turned box";
  EXPECT_EQ(at({5, 5}), nullptr);
  near.SetEnabled(false);
  EXPECT_EQ(at({.5f, 0}), &far);
  EXPECT_EQ(The<Colliders>().At({.5f, 0}, "Spirit"), nullptr);
}

TEST_F(CollidersTest, ASnowballMeetsTheFirstBrickOfItsFallOnly) {
  Brick("5", {3, 2.2f}, {1, .2f});
  Brick("9", {3, 2.6f}, {1, .2f});
  Node& other = scene.Add("leaf");
  other.place.position = {3, 3};
  other.Add<BoxCollider>();
  Node& ball = scene.Add("ball");
  ball.place.position = {3, 4};
  ball.Add<CircleCollider>().radius = .1f;
  auto& sensor = ball.Add<ContactSensor>();
  // Keeps the leaf, which hangs higher in the ball's path, from being met.
  sensor.tag = "Brick";
  std::string met;
  Vec2 where;
  sensor.began.push_back([&](const Contact& contact) {
    met += contact.other->node->name;
    where = contact.point;
    // The ball is destroyed from within its own contact, and brick 5 further down must then not be
    // told.
    world.Destroy(ball);
  });
  Frame();
  EXPECT_EQ(met, "");
  // One step carries the ball from 4 to 1, past both bricks, so looking at its new place alone
  // would miss them. Brick 9 is higher and comes first, with its top edge at 2.6 + .1 = 2.7.
  ball.place.position = {3, 1};
  Frame(2);
  EXPECT_EQ(met, "9");
  EXPECT_NEAR(where.y, 2.7f, .01f);
}

TEST_F(CollidersTest, AContactBeginsOnceUntilItHasEnded) {
  auto& brick = Brick("1", {0, 0});
  Node& token = scene.Add("token");
  token.Add<BoxCollider>();
  int begun = 0;
  token.Add<ContactSensor>().began.push_back([&](const Contact&) { ++begun; });
  // Three frames of overlap are one contact.
  Frame(3);
  EXPECT_EQ(begun, 1);
  brick.node->place.position = {9, 0};
  // This frame lets the contact end; without it the return would go unnoticed.
  Frame();
  brick.node->place.position = {0, 0};
  Frame(2);
  EXPECT_EQ(begun, 2) << "also when the other one moves";
}

}  // namespace
}  // namespace tumbro
