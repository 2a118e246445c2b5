/*
 * Checks moving and fading parts by running frames and comparing positions, alphas and scales with
 * worked values. The fixture builds on Fingers, so touches and time advance together in the same
 * frame loop. Most of the checks look at a moment in the middle of a movement as well as at its
 * end, because a part that jumps would pass the latter alone. The last test works on PaintTest
 * instead, since it needs a picture that is still loading.
 */
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "platform/input/Colliders.h"
#include "platform/input/Fingers.h"
#include "platform/input/Gestures.h"
#include "platform/paint/Groups.h"
#include "platform/paint/PaintTest.h"
#include "platform/scene/Look.h"
#include "toolkit/animations/ClickAnimation.h"
#include "toolkit/animations/ComesWhole.h"
#include "toolkit/animations/FadeInFadeOut.h"
#include "toolkit/animations/FadeInOut.h"
#include "toolkit/animations/HitAnimator.h"
#include "toolkit/animations/Movements.h"
#include "toolkit/screens/Scrollviewer.h"
#include "toolkit/screens/TBPan_Custom.h"
#include "toolkit/screens/UISideMenu.h"

namespace tumbro {
namespace {

struct AnimationsTest : Fingers {
  // The half is added so that seconds become the nearest whole frame: .15 gives 9 and not 8 when
  // the product falls just short.
  void Wait(float seconds) { Frame(int(seconds * 60 + .5f)); }
};

struct Receiver : HitReciever {
  std::vector<Vec2> hits;
  void OnReceive(Vec2 at) override { hits.push_back(at); }
};

struct Flight {
  // Adjusts the flight before its first frame; halfWay is where it must be half a second later.
  void (*change)(HitAnimator&);
  Vec2 halfWay;
};

TEST_F(AnimationsTest, ThingsFlyOnACurveAndLandOnce) {
  // The way is from 0 to 10 on both axes. At half time x is 5 and y is 10 * .5 * .5 = 2.5;
  // reversed, y is 10 times the root of .5, or 7.0711. A tuner of 2 squares the time first: .25
  // gives x = 2.5 and y = .625.
  const Flight flights[] = {
      {[](HitAnimator&) {}, {5, 2.5f}},
      {[](HitAnimator& f) { f.reverseCurve = true; }, {5, 7.0711f}},
      {[](HitAnimator& f) { f.accelerationTuner = 2; }, {2.5f, .625f}},
      {[](HitAnimator& f) { f.UseLocalPosition = true; }, {5, 2.5f}},
  };
  for (const Flight& flight : flights) {
    Node& parent = scene.Add("parent");
    Node& target = parent.Add("target");
    target.place.position = {10, 10};
    auto& receiver = target.Add<Receiver>();
    Node& star = parent.Add("star");
    Ref<HitAnimator> flying = star.Add<HitAnimator>();
    flying->destination = receiver;
    flight.change(*flying);
    Frame();
    Wait(.5f);
    EXPECT_NEAR(star.WorldPosition().x, flight.halfWay.x, .01f);
    EXPECT_NEAR(star.WorldPosition().y, flight.halfWay.y, .01f);
    Wait(.6f);
    // After landing the flight component is gone, so it cannot pay its receiver twice.
    EXPECT_FALSE(flying);
    ASSERT_EQ(receiver.hits.size(), 1u);
    EXPECT_EQ(receiver.hits[0], (Vec2{10, 10}));
  }
}

TEST_F(AnimationsTest, AReceiverCanShakeWithoutAnAnimation) {
  auto& receiver = scene.Add("target").Add<HitReciever>();
  // The case without a turn comes first, because the shake leaves the node turned by .8 at once.
  for (auto [type, turned] : {std::pair{HitReciever::HitAnimationTypes::NoAnimation, 0.f},
                              {HitReciever::HitAnimationTypes::ShakeAnimation, .8f}}) {
    receiver.ownAnimation = type;
    receiver.OnReceive({});
    EXPECT_NEAR(receiver.node->place.rotation, turned, .001f);
  }
}

TEST_F(AnimationsTest, CloudsComeBackFromTheRight) {
  Node& cloud = scene.Add("cloud");
  cloud.place.position = {-300, 40};
  cloud.Add<CloudAnimation>().animationTime = 1;
  Frame();
  Wait(.5f);
  EXPECT_NEAR(cloud.place.position.x, -400, 5);
  Wait(.6f);
  // Its time of 1 is over, so the cloud has left on the left and stands far right, at its old
  // height.
  EXPECT_GT(cloud.place.position.x, 350);
  EXPECT_EQ(cloud.place.position.y, 40);
}

TEST_F(AnimationsTest, ACoinTurnsAboutAnyAxis) {
  struct Case {
    const char* axis;
    Vec2 right, up;  // after an eighth of a turn: where they point
  };
  // The cosine of 45 degrees. Half a turn a second for .25 seconds is an eighth of a turn.
  constexpr float half = .7071f;
  // One number alone means the axis out of the screen, and -1 turns clockwise. "1 1 0" is no turn
  // about the diagonal: up tips about x and is then carried round y, which leaves .7071 * .7071 =
  // .5 sideways.
  for (const Case& turn : {Case{"-1", {half, -half}, {half, half}},
                           {"0 1 0", {half, 0}, {0, 1}},
                           {"1 0 0", {1, 0}, {0, half}},
                           {"1 1 0", {half, 0}, {.5f, half}}}) {
    Node& coin = scene.Add("coin");
    auto rotation = std::make_unique<SteadyRotation>();
    ASSERT_TRUE(TypeOf<Axis>()->Parse(&rotation->axis, turn.axis));
    rotation->speed = .5f;
    coin.Attach(std::move(rotation));
    Wait(.25f);
    Matrix seen;
    // The matrix is taken from the tree walk, which has the turn in depth already flattened: a and
    // b tell where right points, c and d where up does.
    TreeWalk::From(coin, {}, [&](Node&, const Look& look) { seen = look.placement.toWorld; });
    EXPECT_NEAR(seen.a, turn.right.x, .001f) << turn.axis;
    EXPECT_NEAR(seen.b, turn.right.y, .001f) << turn.axis;
    EXPECT_NEAR(seen.c, turn.up.x, .001f) << turn.axis;
    EXPECT_NEAR(seen.d, turn.up.y, .001f) << turn.axis;
  }
  Axis axis;
  // Two numbers are no axis; one and three are.
  EXPECT_FALSE(TypeOf<Axis>()->Parse(&axis, "1 2"));
}

TEST_F(AnimationsTest, ATouchedReceiverEndsTheFlightButTheDestinationIsPaid) {
  auto& destination = scene.Add("counter").Add<Receiver>();
  destination.node->place.position = {10, 0};
  for (float x : {4.f, 4.1f}) {  // both are met in one frame
    Node& wall = scene.Add("wall");
    wall.place.position = {x, 0};
    wall.Add<Receiver>();
    wall.Add<BoxCollider>();
  }
  Node& gem = scene.Add("gem");
  gem.Add<CircleCollider>();
  gem.Add<ContactSensor>();
  gem.Add<HitAnimator>().destination = destination;
  Wait(1.5f);
  ASSERT_EQ(destination.hits.size(), 1u);
  // The destination is paid once despite two walls, and it hears the place where the gem was
  // stopped, about 3.5, not its own place at 10.
  EXPECT_NEAR(destination.hits[0].x, 3.5f, .1f);
}

TEST_F(AnimationsTest, AToastPushesTheOlderOneOfItsTagOut) {
  auto add = [&] {
    Node& node = scene.Add("toast");
    node.Add<FadeGroup>();
    return &node.Add<DialogFadeOut>();
  };
  auto *first = add(), *second = add();
  Frame();
  // A toast is hidden from its first frame until it is shown.
  EXPECT_FALSE(first->node->Active());
  first->ShowAnimation();
  Wait(2.9f);
  EXPECT_EQ(first->node->Get<FadeGroup>()->alpha, 1);
  first->ShowAnimation();
  Wait(1);
  // This is 3.9 seconds after the first showing and 1 second after the second.
  EXPECT_EQ(first->node->Get<FadeGroup>()->alpha, 1) << "its time began anew";
  second->ShowAnimation();
  // Showing the second toast drives the first one out within .2 seconds, long before its own time
  // is up.
  Wait(.2f);
  EXPECT_FALSE(first->node->Active());
  EXPECT_TRUE(second->node->Active());
  Wait(3.6f);
  EXPECT_FALSE(second->node->Active());
}

TEST_F(AnimationsTest, AQuickTapStillShowsAPress) {
  Node& node = Box("button", {0, 0}, {100, 100});
  auto& button = node.Add<Button_Click_3Level>();
  button.myScaleAnimation = node.Add<OnClicked_ScaleAnimation>();
  int clicks = 0;
  button.clicked.push_back([&] { ++clicks; });
  Press({50, 50});
  Frame(2);
  // The press lasts two frames. The click comes with the release, but the button goes on shrinking
  // below .85 before it returns to full size.
  Release({50, 50});
  EXPECT_EQ(clicks, 1);
  Wait(.05f);
  EXPECT_LT(node.place.scale.x, .85f);
  Wait(.5f);
  EXPECT_EQ(node.place.scale, (Vec2{1, 1}));
  Press({50, 50});
  // A finger that leaves the button gives no click, and the scale must still come back.
  Move({500, 500});
  Release({500, 500});
  Wait(.6f);
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(node.place.scale, (Vec2{1, 1}));
}

TEST_F(AnimationsTest, ALightShinesAsOftenAsAsked) {
  Node& lamp = scene.Add("lamp");
  Node& light = lamp.Add("light");
  light.Add<FadeGroup>();
  auto& shine = lamp.Add<FadeInOut>();
  shine.target = light;
  Frame();
  shine.ShowAnimation(.5f, 3);
  int peaks = 0;
  for (int i = 0; i < 300; ++i) {
    float before = light.Get<FadeGroup>()->alpha;
    Frame();
    // A peak is counted when the alpha falls through .9. The 300 frames leave time for a fourth
    // one, which must not come.
    peaks += before > .9f && light.Get<FadeGroup>()->alpha <= .9f;
  }
  EXPECT_EQ(peaks, 3);
}

TEST_F(AnimationsTest, ASideMenuTurnsBackWhereItStands) {
  auto& menu = Box("menu", {0, 0}, {300, 100}).Add<UISideMenu>();
  Frame();
  // The distance from the menu's right edge to the screen's, in pixels: 540 is half the width and
  // a world unit has 100. At -300 the whole menu lies outside; open, it still reaches 30 beyond
  // the edge.
  auto inset = [&] { return 540 - (menu.node->ToWorld().x * 100 + menu.node->Extent().x / 2); };
  EXPECT_NEAR(inset(), -300, .1f);
  menu.Open();
  EXPECT_TRUE(menu.CheckState(UISideMenu::State::OnOpening));
  Wait(.15f);
  float half = inset();
  EXPECT_GT(half, -200);
  menu.Close();
  // Closing half way starts from where the menu stands, so the inset may not jump.
  EXPECT_NEAR(inset(), half, 1);
  Wait(.4f);
  EXPECT_NEAR(inset(), -300, .1f);
  EXPECT_TRUE(menu.CheckState(UISideMenu::State::close));
  menu.OpenImmediately();
  EXPECT_NEAR(inset(), -30, .1f);
}

TEST(ScrollviewerTest, AFlickIsWhatTheLastFramesAgreeOn) {
  struct Flick {
    std::deque<Vec2> ways;
    float speed;
  };
  // Steps against the flick are dropped and later ones weigh more. Of .3, -.1, .2, .4 there remain
  // .3, .2, .4 with weights 1, 2, 3: 1.9 / 6 = .31667. A finger that rests before it lifts gives
  // 0.
  const Flick flicks[] = {
      {{{.2f}, {.2f}, {.2f}, {.2f}}, .2f},
      {{{.3f}, {-.1f}, {.2f}, {.4f}}, .31667f},
      {{{.3f}, {-.1f}, {-.2f}, {.4f}}, .36667f},
      {{{.3f}, {0}, {0}, {0}}, 0},
      {{{-.1f}, {-.3f}}, -.23333f},
      {{}, 0},
  };
  for (auto& flick : flicks) EXPECT_NEAR(ReleaseSpeed(flick.ways, &Vec2::x), flick.speed, 1e-5);
}

TEST_F(AnimationsTest, ADraggedCameraStaysInsideAndComesBack) {
  auto corner = [&](Vec2 at) {
    Node& node = scene.Add("corner");
    node.place.position = at;
    return Ref<Node>(node);
  };
  auto& viewer = Camera::Main()->node->Add<Scrollviewer>();  // sees 10.8 by 19.2
  // The boundaries hold what is seen, not the camera's centre. With half a width of 5.4 the centre
  // may reach 10 - 5.4 = 4.6, and after the release it settles at 8 - 5.4 = 2.6.
  viewer.hardBoundary = {corner({-10, -9.6f}), corner({10, 9.6f})};
  viewer.softBoundary = {corner({-8, -9.6f}), corner({8, 9.6f})};
  Frame();
  auto x = [&] { return viewer.node->WorldPosition().x; };
  Slide({900, 900}, {100, 900}, 20);
  Frame(30);
  EXPECT_NEAR(x(), 4.6f, .01f) << "no further than the hard area";
  Release({100, 900});
  Frame(60);
  EXPECT_NEAR(x(), 2.6f, .01f);

  // A flick goes as far at any frame rate.
  for (int rate : {30, 60, 90, 120, 240}) {
    framesPerSecond = rate;
    viewer.node->SetWorldPosition({});
    // The number of steps follows the rate, so the slide takes a sixth of a second each time. It
    // ends well inside the soft area, whose pull would otherwise blur the result.
    Slide({500, 900}, {400, 900}, rate / 6);
    float before = x();
    Release({400, 900});
    Frame(rate);
    EXPECT_NEAR(before, .85f, .08f) << rate << " frames a second";
    EXPECT_NEAR(x() - before, .69f, .015f) << rate << " frames a second";
  }
}

TEST_F(AnimationsTest, APannedCameraStaysInItsAreaAndComesBackToTheSoftOne) {
  auto area = [&](float width) {
    auto& box = scene.Add("area").Add<BoxCollider>();
    box.size = {width, 10};
    return Ref<BoxCollider>(box);
  };
  Node& camera = *Camera::Main()->node;
  camera.Add<Gestures>();
  auto& pan = camera.Add<TBPan_Custom>();
  // Here the areas bound the camera's own position: a width of 12 allows 6 to either side, and one
  // of 8 allows 4.
  pan.moveArea = area(12);
  pan.softMoveArea = area(8);
  Frame();
  Slide({900, 900}, {100, 900}, 20);
  Frame(60);
  EXPECT_NEAR(camera.place.position.x, 6, .1f);
  EXPECT_EQ(camera.place.position.y, 0);
  Release({100, 900});
  Frame(120);
  EXPECT_NEAR(camera.place.position.x, 4, .1f);
  EXPECT_TRUE(pan.IsInsideSoftBoundary({3.9f, 0}));
  EXPECT_FALSE(pan.IsInsideSoftBoundary({4.1f, 0}));
}

TEST_F(PaintTest, AScreenComesWithAllItsPictures) {
  ScratchFolder folder;
  std::string file, path = (folder.path / "late.png").string();
  // The stage's own picture serves as the file that arrives late.
  ASSERT_TRUE(The<Stage>().SavePicture(path));
  ASSERT_FALSE(ReadFile(path, file));
  const Sprite* late = The<Pictures>().AddPng("late", std::make_shared<const std::string>(file));
  The<Pictures>().Texture(late->page);  // now it is on its way
  Node& screen = world.Scene().Add("screen");
  screen.Add<ComesWhole>();
  auto seen = [&] {
    // The start value of -1 would show that the walk did not reach the screen at all.
    float alpha = -1;
    TreeWalk::From(screen, {}, [&](Node&, const Look& look) { alpha = look.tint.a; });
    return alpha;
  };
  EXPECT_EQ(seen(), 0);
  The<Pictures>().FinishLoading();
  // One walk and a second of world time lie between the end of loading and the full view.
  seen();
  world.Frame(1);
  EXPECT_EQ(seen(), 1);
  screen.SetActive(false);
  screen.SetActive(true);
  EXPECT_EQ(seen(), 1) << "nothing to wait for";
}

}  // namespace
}  // namespace tumbro
