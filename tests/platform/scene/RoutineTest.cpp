/*
 * Runs coroutines on a component and checks when they go on, how they end and what is freed.
 * Routines write words into one shared trace, and the tests step the world by frames of a tenth of
 * a second and compare what TakeTrace() returns. Words such as "never" mark places that must not
 * be reached.
 */
#include <gtest/gtest.h>

#include "platform/scene/Trace.h"

namespace tumbro {
namespace {

// Shows that a routine's locals are freed exactly once.
struct Probe {
  std::string name;
  explicit Probe(std::string n) : name(std::move(n)) {}
  Probe(const Probe&) = delete;
  ~Probe() { Tracer::trace += '~' + name + ' '; }
};

struct Hero : Component {
  int steps = 0;
  bool flag = false;

  // Taken by value, so the routine holds its own copy when the caller's string is gone.
  Routine Walk(std::string who, int count) {
    Probe probe("walk");
    for (int i = 0; i < count; ++i) {
      Tracer::trace += who + ' ';
      co_await NextFrame();
      ++steps;
    }
  }
  Routine Nap() {
    co_await Seconds(.5);
    Tracer::trace += "woke ";
    co_await RealSeconds(.5);
    Tracer::trace += "real ";
    co_await Until([this] { return flag; });
    Tracer::trace += "flag ";
    co_await EndOfFrame();
    Tracer::trace += "end ";
  }
  Routine Inner(int value) {
    Probe probe("inner");
    // The wait comes first, so the error is thrown when the routine is resumed and not while it is
    // being called.
    co_await NextFrame();
    if (value < 0) throw std::runtime_error("negative");
  }
  Routine Outer() {
    Probe probe("outer");
    co_await Inner(1);
    try {
      co_await Inner(-1);
    } catch (const std::exception& error) {
      Tracer::trace += std::string("caught:") + error.what() + ' ';
    }
    // Nothing catches this one: it ends Outer() and goes on to the world's fault handler.
    co_await Inner(-2);
    Tracer::trace += "never ";
  }
  Routine Vanish() {
    Probe probe("vanish");
    // After this the routine runs inside a frame, so it destroys its own node while it is being
    // resumed.
    co_await NextFrame();
    node->world.DestroyNow(*node);
    ++steps;  // the object is still there
    Tracer::trace += "alive ";
    co_await NextFrame();
    Tracer::trace += "never ";
  }
  Routine Nothing() { co_return; }
  Routine Many() {
    // Each of these ends without waiting. If every one resumed its caller from a deeper call, the
    // stack would run out.
    for (int i = 0; i < 100'000; ++i) co_await Nothing();
    Tracer::trace += "many ";
  }
};

struct RoutineTest : testing::Test {
  World world;
  std::string faults;
  // Made from `world`, which therefore has to be declared first.
  Hero& hero = world.Scene().Add("hero").Add<Hero>();

  RoutineTest() {
    // The trace is shared by all tests, so what an earlier one left is dropped.
    Tracer::trace.clear();
    world.fault = [this](const std::string& text) { faults += text + '\n'; };
  }
  void Frames(int count) {
    while (count--) world.Frame(.1f);
  }
};

TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWaitAndKeepsItsArguments) {
  {
    std::string name = "a text too long to live anywhere but on the heap";
    hero.Run(hero.Walk(name, 2));
    EXPECT_EQ(TakeTrace(), name + ' ');
  }
  Frames(2);
  EXPECT_EQ(hero.steps, 2);
  EXPECT_TRUE(TakeTrace().ends_with("~walk "));
  EXPECT_EQ(world.Routines(), 0u);
}

TEST_F(RoutineTest, WaitsForEachKindOfMoment) {
  hero.Run(hero.Nap());
  // Scaled time passes at .05 a frame, so half a second takes ten: nine are too few, eleven
  // enough. Real time is not slowed and needs five.
  world.clock.scale = .5f;
  Frames(9);
  EXPECT_EQ(TakeTrace(), "");
  Frames(2);
  EXPECT_EQ(TakeTrace(), "woke ");
  Frames(5);
  EXPECT_EQ(TakeTrace(), "real ");
  hero.flag = true;
  Frames(1);
  EXPECT_EQ(TakeTrace(), "flag end ");
}

TEST_F(RoutineTest, ErrorsReachWhoAwaitsAndThenTheWorld) {
  hero.Run(hero.Outer());
  // Three frames would do, one for each Inner().
  Frames(5);
  EXPECT_EQ(TakeTrace(), "~inner ~inner caught:negative ~inner ~outer ");
  EXPECT_NE(faults.find("negative"), faults.npos);
}

TEST_F(RoutineTest, EndsWithItsNodeButNotWithItsComponentsSwitch) {
  hero.Run(hero.Walk("a", 9));
  // Switching off the component leaves the routine running; switching off the node ends it and
  // refuses new ones.
  hero.SetEnabled(false);
  Frames(1);
  EXPECT_EQ(hero.steps, 1);
  hero.node->SetActive(false);
  Frames(1);
  EXPECT_EQ(hero.steps, 1);
  EXPECT_EQ(world.Routines(), 0u);
  hero.Run(hero.Walk("b", 1));
  EXPECT_NE(faults.find("not active"), faults.npos);
}

TEST_F(RoutineTest, MayDestroyItsOwnHost) {
  hero.Run(hero.Vanish());
  Frames(2);
  EXPECT_EQ(TakeTrace(), "alive ~vanish ");
}

TEST_F(RoutineTest, ResumeInTheOrderTheyStarted) {
  hero.Run(hero.Walk("a", 2));
  hero.Run(hero.Walk("b", 2));
  Frames(1);
  EXPECT_EQ(TakeTrace(), "a b a b ");
}

TEST_F(RoutineTest, ManyInnerRoutinesNeedNoStack) {
  hero.Run(hero.Many());
  EXPECT_EQ(TakeTrace(), "many ");
}

TEST_F(RoutineTest, UnstartedOrWaitingOnesAreFreedWithTheWorld) {
  { Routine unused = hero.Outer(); }
  // Still waits when the test ends, so the world has to free it and the Inner() it awaits.
  hero.Run(hero.Outer());
}

}  // namespace
}  // namespace tumbro
