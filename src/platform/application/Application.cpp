#include "platform/application/Application.h"

#include <malloc.h>

#include <algorithm>
#include <charconv>
#include <csignal>
#include <stdexcept>

#include "platform/application/DeepLinks.h"
#include "platform/base/Log.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Screen.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "platform/sound/Sounds.h"

namespace tumbro {

namespace {

// Pages of pictures are large and short-lived: returned to the system at once, instead of kept for the next. What a
// frame needs stays for the next frame.
void ReturnLargeBlocks() {
  mallopt(M_MMAP_THRESHOLD, 1 << 20);
  mallopt(M_TRIM_THRESHOLD, 4 << 20);  // the line above would leave it at 128 KB
}

constexpr float longestHitch = 5;   // a longer one is a sleep
constexpr float longestStep = .1f;  // after a hitch the game goes on where it was instead of jumping

void ReadSize(std::string_view text, int& width, int& height) {
  const char* end = text.data() + text.size();
  auto first = std::from_chars(text.data(), end, width);
  if (first.ec == std::errc{} && first.ptr != end && *first.ptr == 'x') {
    auto second = std::from_chars(first.ptr + 1, end, height);
    if (second.ec == std::errc{} && second.ptr == end && width > 0 && height > 0) return;
  }
  throw std::invalid_argument("--size takes width and height, like 1080x1920");
}

}  // namespace

const char* const Options::help = R"(tumbro [OPTION]... [LINK]

  --data DIR    plays with another player's folder
  --size WxH    the window's size in pixels, like 1080x1920
  --scene NAME  begins with another scene
  --help        tells this
  --version     tells the game's version)";

void Options::Read(int count, char** arguments) {
  for (int i = 1; i < count; i += 2) {
    std::string_view name = arguments[i];
    if (name.find("://") != name.npos) {
      link = name;
      --i;
      continue;
    }
    bool known = name == "--data" || name == "--size" || name == "--scene";
    if (!known) {
      throw std::invalid_argument("unknown: " + std::string(name) + "\n" + help);
    }
    if (i + 1 == count) throw std::invalid_argument(std::string(name) + " needs a value after it");
    const char* value = arguments[i + 1];
    if (name == "--data") data = value;
    if (name == "--size") ReadSize(value, width, height);
    if (name == "--scene") scene = value;
  }
}

Application::Application(Options options) : options_(std::move(options)) {
  ReturnLargeBlocks();
  std::signal(SIGPIPE, [](int) {});  // whoever reads our lines may go; what we start gets the usual again
  if (!options_.data.empty()) The<Folders>().data = options_.data;
  // What is made first ends last. Sounds may end the process; until all is saved, nobody else may play with the folder.
  The<Sounds>();
  services_.Provide(std::make_unique<FolderLock>(The<Folders>().data));
  The<DeepLinks>().openedWith = options_.link;
  if (options_.width > 0) The<Screen>().Resize(options_.width, options_.height);
}

void Application::Start() {
  The<World>().During(Phase::Tweens, [] {
    auto& clock = The<World>().clock;
    The<Sounds>().Update(clock.delta, clock.realDelta);
  });
  if (options_.prepare) options_.prepare();
  if (options_.scene.empty()) return;
  The<Scenes>().Load(options_.scene);
  Frame(0);
  if (The<Scenes>().Active().empty()) throw std::runtime_error(options_.scene + " is missing or damaged");
}

void Application::Frame(float seconds) {
  if (!std::exchange(resumed_, false) && seconds > longestHitch) {
    Pause(true);
    Pause(false);
    resumed_ = false;
  }
  The<World>().Frame(seconds, std::min(seconds, longestStep));
}

void Application::Pause(bool paused) {
  if (paused) {
    The<Pointers>().CancelAll();
    The<World>().Pause(true);
    The<Sounds>().Pause();
    The<Preferences>().Save();
  } else {
    The<Sounds>().Resume();
    The<World>().Pause(false);
    resumed_ = true;
  }
}

void Application::Quit() {
  if (std::exchange(quit_, true)) return;
  The<World>().Quit();
  The<Preferences>().Save();
}

Application::~Application() {
  The<World>().Clear();
}

}  // namespace tumbro
