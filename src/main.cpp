#include <iostream>

#include "Game.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/application/Window.h"
#include "platform/base/Log.h"
#include "platform/scene/World.h"
#include "publisher/notifications/DesktopNotifications.h"
#include "toolkit/dialogs/UILoader.h"

int main(int count, char** arguments) {
  if (count == 3 && std::string_view(arguments[1]) == "--remind") return tumbro::ShowNotificationsWhenDue(arguments[2]);
  auto options = tumbro::GameOptions();
  options.prepare = [] {
    tumbro::PrepareGame();
    tumbro::The<tumbro::DeploymentSettings>().UsePublicTime();
    tumbro::Services::Current().Provide<tumbro::NotificationsBase>(std::make_unique<tumbro::DesktopNotifications>());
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
    tumbro::LogInfo(other.what());
    if (!other.CallForward(options.link)) {
      SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Tumbro", "Tumbro is open already.", nullptr);
    }
  } catch (const std::exception& error) {
    tumbro::LogError(error.what());
    return 1;
  }
}
