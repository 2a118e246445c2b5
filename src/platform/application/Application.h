// The running game without a window: all managers, the world, its frames, and an orderly end.
//
//   Application application(options);   from here on The<T>() works
//   application.Start();                the first scene stands
//   application.Frame(1 / 60.f);
#pragma once
#include <filesystem>
#include <functional>
#include <string>

#include "platform/Prepare.h"
#include "platform/application/FolderLock.h"
#include "platform/base/Services.h"

namespace tumbro {

struct Options {
  std::filesystem::path data;                       // the player's folder; empty: the usual one
  int width = 0, height = 0;                        // of the screen; 0: as the display allows
  std::string scene;                                // shown first
  std::string link;                                 // that opens the game, as a browser passes it
  std::function<void()> prepare = PreparePlatform;  // the folders that are needed, before the first scene

  static const char* const help;
  // What `help` tells of. Throws std::invalid_argument with what to write instead.
  void Read(int count, char** arguments);
};

class Application {
 public:
  explicit Application(Options);  // throws FolderInUse when another game plays with the player's folder
  ~Application();

  void Start();  // throws std::runtime_error when the first scene can't be shown
  // A long real time reaches the real clock whole and the game's clock in part. A very long one without a pause means
  // that the device slept: everyone hears of a pause now.
  void Frame(float seconds);
  void Pause(bool);
  void Quit();  // everyone hears of it once; settings are saved

 private:
  Services services_;
  Options options_;
  bool quit_ = false;
  bool resumed_ = false;  // since the last frame
};

}  // namespace tumbro
