#include "platform/application/Browser.h"

#include <SDL2/SDL.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/application/Display.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

// Waits for the desktop's program to tell whether it could open something.
class Opening final : public Component {
 public:
  Opening(pid_t program, Browser::Failed failed) : program_(program), failed_(std::move(failed)) {}
  void Created() override { begun_ = node->world.clock.realTime; }
  void Update() override {
    constexpr double patience = 10;  // what ends later has been open
    int result = 0;
    if (::waitpid(program_, &result, WNOHANG) == 0) return;
    node->world.Destroy(*node);
    if (result != 0 && node->world.clock.realTime - begun_ < patience) failed_();
  }

 private:
  pid_t program_;
  Browser::Failed failed_;
  double begun_ = 0;
};

}  // namespace

void Browser::Open(const std::string& address, Failed failed) {
  std::string place = address.substr(0, address.find('?'));  // a letter's text names the device
  LogInfo("opens " + place);
  if (IsUnseen(SDL_GetCurrentVideoDriver())) return;
  Start(address, [place, failed = std::move(failed)] {
    LogWarning("nothing opens " + place);
    if (failed) failed();
  });
}

// SDL_OpenURL doesn't tell whether there is such a program. What a launcher preloads for the game stays out of it.
void Browser::Start(const std::string& address, Failed failed) {
  const char* words[] = {"env", "-u", "LD_PRELOAD", "xdg-open", address.c_str(), nullptr};
  pid_t program = 0;
  if (::posix_spawn(&program, "/usr/bin/env", nullptr, nullptr, const_cast<char**>(words), environ) != 0) {
    return failed();
  }
  The<World>().Kept().Add("Opening").Add<Opening>(program, std::move(failed));
}

}  // namespace tumbro
