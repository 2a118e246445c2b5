/*
 * Opens an SDL window and plays the game in it: each round reads the events, moves the application
 * on by a frame, presents the stage and waits until the next is due. Read turns events into calls
 * on the pointers, the keyboard, the world and the stage. Wishes to quit meet in closed_, while a
 * hidden window sets resting_, which stops the frames. Fit has to follow each change of size,
 * since the viewport and PointAt depend on the area and density it works out.
 */
#include "platform/application/Window.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <csignal>
#include <ctime>
#include <optional>
#include <stdexcept>
#include <string>

#include "platform/application/Application.h"
#include "platform/application/DeepLinks.h"
#include "platform/application/Display.h"
#include "platform/application/FolderLock.h"
#include "platform/application/Pace.h"
#include "platform/application/Session.h"
#include "platform/files/Folders.h"
#include "platform/input/Keyboard.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Screen.h"
#include "platform/paint/Stage.h"
#include "platform/scene/World.h"
#include "platform/sound/Sounds.h"

namespace tumbro {
namespace {

// The scenery is painted for a tablet's 3 to 4 up to the longest phones.
constexpr SDL_Point widest{3, 4}, longest{3, 7};
// Frames per second when the display doesn't pace us or doesn't tell its rate.
constexpr float steady = 60;

// Goes on while the device sleeps.
double Now() {
  // Doesn't follow changes of the wall clock either, so setting the time can't make a frame's
  // length negative.
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

volatile std::sig_atomic_t hungUp = 0;

// SDL turns SIGINT and SIGTERM into a wish to quit. A terminal that is closed wishes the same.
void HearHangUp() {
  hungUp = 0;
  // Under nohup the signal is already ignored and has to stay so. The old handler is known only
  // once a new one is set, so it is put back afterwards.
  if (std::signal(SIGHUP, [](int) { hungUp = 1; }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

// As large as the display has room for, as tall as a phone.
SDL_Point ChooseSize() {
  SDL_Rect room{0, 0, 1080, 1920};
  SDL_GetDisplayUsableBounds(0, &room);
  // With 1040 units of room the height is 936 and the width 526.
  int height = std::min(room.h * 9 / 10, 1920);
  return {height * 9 / 16, height};
}

// Empty for other keys; typed characters come as SDL_TEXTINPUT instead.
std::optional<EditKey> EditKeyFor(SDL_Keycode key) {
  switch (key) {
    case SDLK_LEFT:
      return EditKey::Left;
    case SDLK_RIGHT:
      return EditKey::Right;
    case SDLK_HOME:
      return EditKey::Home;
    case SDLK_END:
      return EditKey::End;
    case SDLK_BACKSPACE:
      return EditKey::Backspace;
    case SDLK_DELETE:
      return EditKey::Delete;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return EditKey::Enter;
    case SDLK_ESCAPE:
      return EditKey::Escape;
    default:
      return {};
  }
}

}  // namespace

Window::Window(int width, int height, Kind kind) {
  if (kind == Kind::Unseen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  // Otherwise SDL also makes mouse events out of touches, and one finger would press twice.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  SDL_SetHint(SDL_HINT_APP_NAME, "Tumbro");  // in the volume control
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // or the desktop loses its effects meanwhile
  if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw std::runtime_error(std::string("no display: ") + SDL_GetError());
  HearHangUp();
  HearCalls();
  try {
    // SDL can settle for a driver that shows nothing, and the game would run without anybody
    // seeing it.
    if (IsUnseen(SDL_GetCurrentVideoDriver()) && !AskedForUnseen()) throw std::runtime_error("no display");
    Open(width, height, kind);
  } catch (...) {
    // A constructor that throws gets no destructor call, so what was opened is closed here. There
    // is no renderer to destroy, as failing to get one is the last thing Open can throw for.
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw;
  }
  The<Stage>().Use(renderer_);
  Fit();
}

void Window::Open(int width, int height, Kind kind) {
  SDL_Point size = width > 0 ? SDL_Point{width, height} : ChooseSize();
  Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  // Replaces the flags above rather than adding to them, so a picture's window is neither
  // resizable nor of high density.
  if (kind == Kind::Unseen) flags = SDL_WINDOW_HIDDEN;
  window_ = SDL_CreateWindow("Tumbro", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
  if (!window_) throw std::runtime_error(std::string("no window: ") + SDL_GetError());
  if (kind == Kind::Shown) SDL_SetWindowMinimumSize(window_, 270, 480);
  if (kind == Kind::Shown) ShowIcon();
  renderer_ = SDL_CreateRenderer(window_, -1, kind == Kind::Shown ? SDL_RENDERER_PRESENTVSYNC : 0);
  // Tries again without waiting for the display. Play sees that the flag is missing and keeps time
  // by itself.
  if (!renderer_) renderer_ = SDL_CreateRenderer(window_, -1, 0);
  if (!renderer_) throw std::runtime_error(std::string("nothing to paint with: ") + SDL_GetError());
}

void Window::ShowIcon() {
  SDL_Surface* icon = IMG_Load((The<Folders>().built / "icon.png").c_str());
  if (icon) SDL_SetWindowIcon(window_, icon);
  SDL_FreeSurface(icon);
}

void Window::Tell(const std::string& text) {
  if (!AskedForUnseen()) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Tumbro", text.c_str(), nullptr);
}

Window::~Window() {
  // The stage has to let go while the renderer still exists.
  The<Stage>().Use(nullptr);
  SDL_DestroyRenderer(renderer_);
  SDL_DestroyWindow(window_);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Fit() {
  int width = 0, height = 0, units = 0;
  SDL_GetRendererOutputSize(renderer_, &width, &height);
  SDL_GetWindowSize(window_, &units, nullptr);
  // A window without a size keeps the last area, so the screen is never resized to nothing.
  if (width <= 0 || height <= 0) return;
  density_ = float(width) / float(std::max(units, 1));
  // 1920 x 1080 is too wide: the width becomes 1080 * 3 / 4 = 810, with bars of 555 on both sides.
  // 1080 x 2700 is too tall: the height becomes 1080 * 7 / 3 = 2520, with bars of 90.
  area_.w = std::min(width, height * widest.x / widest.y);
  area_.h = std::min(height, width * longest.y / longest.x);
  area_.x = (width - area_.w) / 2;
  area_.y = (height - area_.h) / 2;
  SDL_RenderSetViewport(renderer_, &area_);
  auto& screen = The<Screen>();
  if (screen.width != area_.w || screen.height != area_.h) screen.Resize(area_.w, area_.h);
}

// The game counts y upwards from the area's lower edge. At density 2, with an area 1920 high at
// the top, y = 100 becomes 1920 - 200 = 1720.
Vec2 Window::PointAt(float x, float y) const {
  return {x * density_ - float(area_.x), float(area_.y + area_.h) - y * density_};
}

void Window::Play(Application& application) {
  SDL_DisplayMode mode{};
  SDL_RendererInfo info{};
  SDL_GetWindowDisplayMode(window_, &mode);
  SDL_GetRendererInfo(renderer_, &info);
  bool paced = info.flags & SDL_RENDERER_PRESENTVSYNC;  // else nothing makes us wait for the display
  float refresh = paced && mode.refresh_rate > 0 ? float(mode.refresh_rate) : steady;
  // At 60 a second a frame lasts at least 16.7 ms when we keep time ourselves. With a waiting
  // display 8.3 ms is enough, a floor for when presenting returns at once.
  double shortest = paced ? .5 / refresh : 1 / refresh;
  constexpr double calmly = 1 / Calm::framesPerSecond;
  Pace pace(refresh);
  double before = Now(), shown = before;
  while (true) {
    ReadEvents(application);
    if (closed_ || The<Session>().Over()) break;
    // ReadEvents waits while resting, so this doesn't spin. The time before isn't moved on, so the
    // first frame afterwards measures the whole rest.
    if (resting_) continue;
    double now = Now();
    // The game moves by the evened step, while calm_ is told the measured one.
    application.Frame(pace.Even(float(now - before)));
    LookHowCalm(float(now - before));
    KeepLit();
    before = now;
    The<Stage>().Present();
    if (calm_.Now()) {
      // First fills up the time since the last picture, then, once the new one is shown, waits for
      // most of the next interval. An event cuts either wait short.
      Linger(shown + calmly - Now());  // not every display makes us wait
      shown = Now();
      Linger(calmly - .5 / refresh);  // the next picture is ready a little before its time
    } else {
      shown = Now();
      // What the frame's own work left over: 4 ms of 16.7 leave 12.7, and the delay takes whole
      // milliseconds, 12.
      double spare = shortest - (shown - now);
      if (spare > .001) SDL_Delay(Uint32(spare * 1000));
    }
  }
  application.Quit();
}

// A finger is answered at once.
void Window::Linger(double seconds) {
  // Without a place to put it, the event stays in the queue for ReadEvents.
  if (seconds > .001) SDL_WaitEventTimeout(nullptr, int(seconds * 1000));
}

void Window::LookHowCalm(float seconds) {
  auto moved = The<Stage>().painter.Moved();
  // As a share of the screen's width, so that the same movement counts alike in a small and a
  // large window.
  if (moved) *moved /= float(The<Screen>().width);
  calm_.Frame(seconds, gameStands && gameStands(), moved);
}

void Window::KeepLit() {
  bool lit = The<Screen>().watched;
  // The two agree only when the saver is in the wrong state, so SDL is called just for a change.
  if (lit == bool(SDL_IsScreenSaverEnabled())) lit ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Window::ReadEvents(Application& application) {
  SDL_Event event;
  // Wakes up twice a second even without events, since a hang-up or another game's call only sets
  // a flag that is read below.
  if (resting_ && SDL_WaitEventTimeout(&event, 500)) Read(event, application);
  while (SDL_PollEvent(&event)) Read(event, application);
  if (WasCalled()) ComeForward();
  closed_ = closed_ || hungUp;
  bool typing = The<Keyboard>().Listener();
  if (typing != bool(SDL_IsTextInputActive())) typing ? SDL_StartTextInput() : SDL_StopTextInput();
}

void Window::ComeForward() {
  if (SDL_GetWindowFlags(window_) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(window_);
  SDL_RaiseWindow(window_);
  std::string link = TakeLink(The<Folders>().data);
  if (!link.empty()) The<DeepLinks>().Activate(link);
}

void Window::Read(const SDL_Event& event, Application& application) {
  auto& pointers = The<Pointers>();
  // SDL gives fingers as fractions of the window from 0 to 1, but PointAt wants the window's
  // units.
  auto finger = [&] {
    int width = 0, height = 0;
    SDL_GetWindowSize(window_, &width, &height);
    return PointAt(event.tfinger.x * float(width), event.tfinger.y * float(height));
  };
  calm_.Touched();
  // Read before the type is known, so it means something only in the two cases of a mouse button.
  bool left = event.button.button == SDL_BUTTON_LEFT;
  switch (event.type) {
    case SDL_QUIT:
      closed_ = true;
      break;  // also when the process gets SIGTERM or SIGINT
    case SDL_WINDOWEVENT:
      ReadWindow(event.window, application);
      break;
    case SDL_RENDER_TARGETS_RESET:
    case SDL_RENDER_DEVICE_RESET:
      // The device has lost what was painted into its textures, so the stage gives up the renderer
      // and takes the same one afresh.
      The<Stage>().Use(nullptr);
      The<Stage>().Use(renderer_);
      break;
    case SDL_MOUSEBUTTONDOWN:
      if (left) pointers.Down(Pointers::mouse, PointAt(float(event.button.x), float(event.button.y)));
      break;
    case SDL_MOUSEBUTTONUP:
      if (left) pointers.Up(Pointers::mouse, PointAt(float(event.button.x), float(event.button.y)));
      break;
    case SDL_MOUSEMOTION:
      pointers.Move(Pointers::mouse, PointAt(float(event.motion.x), float(event.motion.y)));
      break;
    case SDL_MOUSEWHEEL:
      pointers.Wheel(PointAt(float(event.wheel.mouseX), float(event.wheel.mouseY)), event.wheel.preciseY);
      break;
    case SDL_FINGERDOWN:
      pointers.Down(int(event.tfinger.fingerId), finger());
      break;
    case SDL_FINGERMOTION:
      pointers.Move(int(event.tfinger.fingerId), finger());
      break;
    case SDL_FINGERUP:
      pointers.Up(int(event.tfinger.fingerId), finger());
      break;
    case SDL_AUDIODEVICEREMOVED:
      if (event.adevice.which != 0) The<Sounds>().DeviceGone();  // 0: another one
      break;
    case SDL_TEXTINPUT:
      The<Keyboard>().Type(event.text.text);
      break;
    case SDL_KEYDOWN:
      ReadKey(event.key);
      break;
    case SDL_KEYUP:
      // SDL's codes for these keys are the letters' ASCII codes, so they fit a char.
      if (SDL_Keycode key = event.key.keysym.sym; key >= SDLK_a && key <= SDLK_z) The<Keyboard>().Release(char(key));
      break;
    default:
      break;
  }
}

void Window::ReadKey(const SDL_KeyboardEvent& event) {
  SDL_Keycode key = event.keysym.sym;
  auto edit = EditKeyFor(key);
  // The keyboard comes first: an Escape that ends typing mustn't also go back in the game. A held
  // key repeats for editing but goes back only once.
  if (edit && The<Keyboard>().Press(*edit)) return;
  if (!event.repeat && (key == SDLK_ESCAPE || key == SDLK_AC_BACK)) The<Pointers>().Back();
}

void Window::ReadWindow(const SDL_WindowEvent& event, Application& application) {
  switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      Fit();
      [[fallthrough]];
    case SDL_WINDOWEVENT_EXPOSED:
      The<Stage>().PaintAnew();
      break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      Rest(application, true);
      break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_SHOWN:
      Rest(application, false);
      break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      The<World>().Focus(true);
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      The<World>().Focus(false);
      break;
    default:
      break;
  }
}

void Window::Rest(Application& application, bool resting) {
  // One change can bring several events, such as restored and shown; the application hears only of
  // a real change.
  if (std::exchange(resting_, resting) != resting) application.Pause(resting);
}

}  // namespace tumbro
