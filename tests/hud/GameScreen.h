// The real game screen, played by the driver.
#pragma once
#include <gtest/gtest.h>

#include <fstream>

#include "Game.h"
#include "engine/outside/GUIManager.h"
#include "engine/state/GameData.h"
#include "engine/turn/LevelManager.h"
#include "persistence/Player.h"
#include "platform/application/Driver.h"
#include "platform/files/ScratchFolder.h"
#include "platform/paint/Label.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

// Builds the complete game in a scratch folder before each test body. The helpers find parts and
// nodes for a test and throw if there are none, so a missing one fails the test with a message
// instead of a null access.
class GameScreen : public testing::Test {
 protected:
  // Must stay above the driver: SetupOf reads its path while the driver is being built, and the
  // driver is destroyed before the folder.
  ScratchFolder folder;
  Driver driver;
  GameData& game = The<GameData>();
  UserPref& player = Player();
  GUIManager& hud = The<GUIManager>();

  explicit GameScreen(GameModeEnum mode = GameModeEnum::Normal, const char* scene = "LevelCommonScene")
      : driver(SetupOf(folder, mode, scene)) {
    driver.Do("frames 3");
  }

  // Static because it runs while the driver member is still being initialised.
  static Driver::Setup SetupOf(const ScratchFolder& folder, GameModeEnum mode, const char* scene) {
    Driver::Setup setup;
    setup.options = GameOptions();
    setup.options.data = folder.path;
    setup.options.scene = scene;
    // Holds the mode by value, since it is called after SetupOf's arguments may be gone.
    // PrepareGame comes first and the test's own settings go on top.
    setup.options.prepare = [mode] {
      PrepareGame();
      The<GameData>().board.gameMode = mode;
      Player().tutorialPlayed = true;
      Player().shareWithFriendsPopupLastOpenDate = DateTime::Now();  // no panel comes between
    };
    return setup;
  }

  void Pass(double seconds) { driver.Do("seconds " + std::to_string(seconds)); }
  template <class C>
  C& Part() {
    C* found = SingletonManager::Get<C>();
    if (!found) throw std::logic_error("the screen lacks a part");
    return *found;
  }
  Node& Named(const char* name) {
    Node* found = The<World>().Find(name);
    if (!found) throw std::logic_error(std::string("nothing shown is called ") + name);
    return *found;
  }
  // The node must carry a Label; only a missing node is reported by name.
  std::string TextOf(const char* name) { return Named(name).Get<Label>()->ShownText(); }
};

}  // namespace tumbro
