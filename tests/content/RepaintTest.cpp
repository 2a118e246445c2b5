// Only what changed is painted. That looks as if all had been painted anew, in every pixel of every frame.
#include <gtest/gtest.h>

#include "Game.h"
#include "persistence/Player.h"
#include "platform/application/Window.h"
#include "platform/base/Random.h"
#include "platform/files/ScratchFolder.h"
#include "platform/input/Pointers.h"
#include "platform/paint/DriverMemory.h"
#include "platform/paint/Pictures.h"
#include "platform/paint/Stage.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr int width = 180, height = 320;

class RepaintTest : public testing::Test {
 protected:
  DriverMemory driverMemory;
  ScratchFolder player;
  // The lambda reads `player.path`, so the folder must stay above the application: members are
  // built in the order they are declared.
  Application application{[this] {
    Options options = GameOptions();
    options.scene = "Home";
    options.data = player.path;
    options.width = width;
    options.height = height;
    return options;
  }()};
  Window window{width, height, Window::Kind::Unseen};
  Random random{1};
  double partly = 0, wholly = 0;  // screens painted
  bool same = true;

  void SetUp() override {
    application.Start();
    Player().tutorialPlayed = Player().welcomeGiftGiven = true;
    Player().shamanRank = 12;
    The<World>().During(Phase::Paint, [this] { Compare(); });  // the stage has painted: it was there before
  }

  // `Filled` is read before `ShowAll`, which paints the whole picture anew and would hide how
  // little was needed. `same` holds the verdict on the latest frame alone, so a test has to look
  // at it after each one.
  void Compare() {
    auto& stage = The<Stage>();
    auto shown = stage.Pixels();
    partly += stage.painter.Filled();
    stage.painter.ShowAll(The<Pictures>().Renderer(), The<Pictures>());
    wholly += stage.painter.Filled();
    same = shown == stage.Pixels();
    stage.Present();
  }

  // Never a tap, which may lead anywhere.
  void Drag(int frame) {
    // A round takes 20 frames: down at a random point, ten steps of (5, 4) in frames 0 to 9, up in
    // frame 10, then a rest. The finger has gone 50 across and 40 down by then.
    auto& pointers = The<Pointers>();
    if (frame % 20 == 0) at_ = {float(random.Below(width)), float(random.Below(height))};
    if (frame % 20 == 0) pointers.Down(0, at_);
    if (frame % 20 < 10) pointers.Move(0, at_ += {5, 4});
    if (frame % 20 == 10) pointers.Up(0, at_);
  }

 private:
  Vec2 at_;
};

TEST_F(RepaintTest, LooksLikeAWholeNewPicture) {
  constexpr int frames = 200, dialog = 130;
  for (const char* scene : {"LevelCommonScene", "Home", "Tribe", "PuzzleGame", "LevelActivityScene", "LevelLoader"}) {
    The<Scenes>().Load(scene);
    for (int frame = 0; frame < frames; ++frame) {
      if (frame < dialog) Drag(frame);
      if (frame == dialog) The<Pointers>().Back();
      application.Frame(1 / 60.f);
      ASSERT_TRUE(same) << scene << ", frame " << frame;
    }
  }
  // Equal pixels alone would also pass if everything were painted each time. Summed over all
  // scenes, less than 70% of the whole pictures may be filled.
  EXPECT_LT(partly, wholly * .7);
}

}  // namespace
}  // namespace tumbro
