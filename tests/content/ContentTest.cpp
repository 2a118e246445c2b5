#include <gtest/gtest.h>

#include "Game.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

// Whatever a designer may have mistyped, in any file: names, values, places, wired operations.
TEST(Content, EveryTemplateAndSceneStandsAndLives) {
  ScratchFolder player;
  Options options = GameOptions();
  options.scene.clear();
  options.data = player.path;
  options.width = 1080;
  options.height = 1920;
  Application application(options);
  application.Start();
  std::string path;
  The<World>().fault = [&](const std::string& what) { ADD_FAILURE() << path << ": " << what; };
  for (const std::string& each : The<Templates>().All()) {
    path = each;
    try {
      The<Templates>().Make(path, The<World>().Scene());
    } catch (const BadTemplate& mistakes) {
      ADD_FAILURE() << mistakes.what();
    }
    for (int i = 0; i < 3; ++i) application.Frame(1 / 60.f);
    The<World>().ClearScene();
  }
}

}  // namespace
}  // namespace tumbro
