/*
 * Runs a real SDL window that nobody sees and checks what reaches the game through it. In the
 * first test Script pushes events and raises signals from its own Update, one step per frame, and
 * its callbacks write what they hear into one shared string, whose order is then compared. The
 * other tests check the shape a window gives the screen and the error when there is no display.
 */
#include "platform/application/Window.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <csignal>
#include <cstdlib>
#include <map>
#include <stdexcept>

#include "platform/application/Application.h"
#include "platform/application/DeepLinks.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Screen.h"
#include "platform/paint/Stage.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"

// The display's driver is unloaded with the window and leaves memory behind, which can't be told from ours.
extern "C" const char* __asan_default_options() {
  // AddressSanitizer looks for this function by its name as it starts; without the sanitizer
  // nobody calls it.
  return "detect_leaks=0";
}

namespace tumbro {
namespace {

std::string heard;

// The second number matters to window events alone; others, such as a device reset, leave it at 0.
void Push(Uint32 type, Uint8 window = 0) {
  SDL_Event event{};
  event.type = type;
  event.window.event = window;
  SDL_PushEvent(&event);
}

void PushMouse(Uint32 type, int x, int y) {
  SDL_Event event{};
  event.type = type;
  event.button.button = SDL_BUTTON_LEFT;
  event.button.x = x;
  event.button.y = y;
  SDL_PushEvent(&event);
}

// Does, frame by frame, what a player and the system would do.
struct Script : Component {
  int frame = 0;
  static Type Describe() { return Described<Script>("Script", {}, {Operation("Click", &Script::Click)}); }
  void Click() { heard += "click "; }
  void Paused(bool on) override { heard += on ? "pause " : "resume "; }
  void Focused(bool on) override { heard += on ? "focus " : "unfocus "; }
  void Quitting() override { heard += "quit "; }
  void Destroyed() override { heard += "destroyed "; }
  // Each step has a frame of its own where the next one relies on its effect, because pushed
  // events are handled after this update has returned.
  void Update() override {
    if (The<Pointers>().BackPressed()) heard += "back ";
    if (++frame == 1) {
      PushMouse(SDL_MOUSEBUTTONDOWN, 30, 40);
      PushMouse(SDL_MOUSEBUTTONUP, 30, 40);
    }
    if (frame == 5) {
      SDL_Event event{};
      event.type = SDL_KEYDOWN;
      event.key.keysym.sym = SDLK_ESCAPE;
      SDL_PushEvent(&event);
    }
    // Looked at a frame later, which gives the window time to pass it on to SDL; the same goes for
    // switching it off.
    if (frame == 6) The<Screen>().watched = true;
    if (frame == 7) {
      EXPECT_FALSE(SDL_IsScreenSaverEnabled());
      The<Screen>().watched = false;
      Push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
      Push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MINIMIZED);
      Push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);
      // Leaves no word in what was heard: the game just has to go on to the next frames.
      Push(SDL_RENDER_DEVICE_RESET);
    }
    if (frame == 8) {
      EXPECT_TRUE(SDL_IsScreenSaverEnabled());
    }
    if (frame == 9) {  // as another start does
      // The file must be whole before the signal, which makes the running game look for a link in
      // it.
      ASSERT_FALSE(WriteWhole(The<Folders>().data / "link", "tumbro://gift"));
      std::raise(SIGCONT);
    }
    if (frame == 10) std::raise(SIGPIPE);  // nobody reads the log any more
    // Ends Play the orderly way, so "quit" is heard before "destroyed"; by default the signal
    // would end the process.
    if (frame == 11) std::raise(SIGHUP);
  }
};

TEST(Window, HandsOnWhatPlayerAndSystemDo) {
  heard.clear();
  std::signal(SIGHUP, SIG_DFL);  // who started the tests may have it ignored
  ScratchFolder scratch;
  Options options;
  options.width = 300;
  options.height = 400;
  options.data = scratch.path;
  options.scene = "Scripted";
  options.prepare = [] {
    PreparePlatform();
    The<Templates>().Know<Script>();
    // At a height of 400 pixels and a half height of 200 a unit is one pixel. The button's centre
    // is therefore at 150 - 120 = 30 across and 200 - 160 = 40 down, just where Script clicks.
    The<Templates>().Put("scenes/Scripted", R"(<Node name="top"><Script/><Camera halfHeight="200"/>
  <Node size="40 40" position="-120 160"><Button clicked="Script.Click"/></Node></Node>)");
  };
  {
    // The inner block destroys the window first and then the application, so that "destroyed" has
    // been heard before the comparison.
    Application application(options);
    Window window(options.width, options.height, Window::Kind::Unseen);
    application.Start();
    The<DeepLinks>().onActivated.Add([](const std::string& link) { heard += link + ' '; });
    window.Play(application);
  }
  EXPECT_EQ(heard, "click back unfocus pause resume tumbro://gift quit destroyed ");
}

TEST(Window, ShowsTheGameInTheShapeItIsPaintedFor) {
  ScratchFolder scratch;
  Options options;
  options.data = scratch.path;
  Application application(options);
  The<World>().Scene().Add("camera").Add<Camera>().background = {1, 0, 0, 1};
  // The shape is kept between 3:4 and 3:7. At 900 by 400 the height stays and the width becomes
  // 400 * 3 / 4 = 300; at 300 by 900 the width stays and the height becomes 300 * 7 / 3 = 700.
  for (auto [width, height, shownWidth, shownHeight] : {std::array{900, 400, 300, 400}, {300, 900, 300, 700}}) {
    Window window(width, height, Window::Kind::Unseen);
    EXPECT_EQ(The<Screen>().width, shownWidth);
    EXPECT_EQ(The<Screen>().height, shownHeight);
    The<Stage>().Paint();
    auto pixels = The<Stage>().Pixels();  // without the bars
    // Opaque red, with red in the lowest byte. The count comes out right only if the background
    // fills the whole picture.
    EXPECT_EQ(std::count(pixels.begin(), pixels.end(), 0xff0000ff), shownWidth * shownHeight);
  }
}

TEST(Window, ADisplayThatIsMissingIsTold) {
  ScratchFolder scratch;
  std::map<const char*, std::string> kept;
  for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR"}) {
    // Copied into a string, as the pointer from getenv may not outlast unsetenv.
    if (const char* value = std::getenv(name)) kept[name] = value;
    ::unsetenv(name);
  }
  SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "", SDL_HINT_OVERRIDE);  // whatever the environment asks for
  Options options;
  options.data = scratch.path;
  {
    Application application(options);
    EXPECT_THROW(Window(300, 400), std::runtime_error);
  }
  SDL_ResetHint(SDL_HINT_VIDEODRIVER);
  // Put back for the tests that run later in this process and need the display.
  for (auto& [name, value] : kept) ::setenv(name, value.c_str(), 1);
}

}  // namespace
}  // namespace tumbro
