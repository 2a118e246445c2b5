/*
 * Chooses by the first argument what the program does: show due reminders, print help or version,
 * check the tables, or play. For a game it first fixes the program's path and the options, then
 * creates the application and its window, starts the one and lets the other play it. The exit code
 * is 2 for arguments that can't be read and 1 for an error that ends the game.
 */
#include <iostream>

#include "Game.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/application/Device.h"
#include "platform/application/Window.h"
#include "platform/base/Log.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/World.h"
#include "publisher/notifications/DesktopNotifications.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {
namespace {

// For the build: starts without a screen, reads all tables on the way, and ends. What is wrong with one stands on the
// terminal then.
int Check() {
  bool isSound = true;
  // Listens before the application starts, so that errors logged on the way count. An exception
  // counts too, because the catch below logs it as an error.
  LogListener errors([&](LogLevel level, std::string_view) { isSound &= level != LogLevel::Error; });
  ScratchFolder nobody;
  Options options = GameOptions();
  // A scratch folder stands in for the player's data, which the check therefore leaves alone.
  options.data = nobody.path;
  options.scene.clear();
  try {
    Application(options).Start();
  } catch (const std::exception& error) {
    LogError(error.what());
  }
  return isSound ? 0 : 1;
}

}  // namespace
}  // namespace tumbro

int main(int count, char** arguments) {
  std::string_view first = count > 1 ? arguments[1] : "";
  // The count includes the program's own name, so 3 means exactly one argument after --remind.
  if (first == "--remind" && count == 3) return tumbro::ShowNotificationsWhenDue(arguments[2]);
  if (first == "--help" || first == "--version") {
    std::cout << (first == "--help" ? tumbro::Options::help : std::string("Tumbro ") + tumbro::Device::version) << '\n';
    return 0;
  }
  tumbro::SetLogLevel(tumbro::LogLevel::Warning);  // players' terminals stay quiet while all is well
  if (first == "--check") return tumbro::Check();
  // Now: an update may replace the program while the game runs.
  std::error_code error;
  // The overload with an error code doesn't throw; if the link can't be read, the path is empty.
  auto program = std::filesystem::read_symlink("/proc/self/exe", error);
  auto options = tumbro::GameOptions();
  options.prepare = [&] {
    tumbro::PrepareGame();
    tumbro::The<tumbro::DeploymentSettings>().UsePublicTime();
    tumbro::Services::Current().Provide<tumbro::NotificationsBase>(
        std::make_unique<tumbro::DesktopNotifications>(program));
  };
  try {
    options.Read(count, arguments);
  } catch (const std::invalid_argument& error) {
    std::cerr << error.what() << '\n';
    return 2;
  }
  try {
    tumbro::Application application(options);
    tumbro::Window window(options.width, options.height);
    window.gameStands = [] {
      auto* dialogs = tumbro::The<tumbro::World>().FindComponent<tumbro::UILoader>();
      return dialogs && dialogs->HasDialogShowing();
    };
    application.Start();
    window.Play(application);
  } catch (const tumbro::FolderInUse& other) {
    // This path runs on to the end of main and so exits with 0.
    tumbro::LogInfo(other.what());
    if (!other.CallForward(options.link)) tumbro::Window::Tell("Tumbro is open already.");
  } catch (const std::exception& error) {
    tumbro::LogError(error.what());
    tumbro::Window::Tell(std::string("Tumbro can't go on: ") + error.what());
    return 1;
  }
}
