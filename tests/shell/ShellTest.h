// The application with bare scenes behind the loader.
#pragma once
#include <gtest/gtest.h>

#include "engine/state/GameData.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "platform/application/Application.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "shell/Prepare.h"

namespace tumbro {

// The order of the two members matters: Prepared() reads scratch.path while application is being
// built, so scratch has to stand first.
class ShellTest : public testing::Test {
 protected:
  ScratchFolder scratch;
  Application application{Prepared()};

  Options Prepared() {
    Options options;
    options.data = scratch.path;
    options.prepare = [] {
      Templates& templates = The<Templates>();
      PrepareShell();
      // The records are loaded before the player's fields are written below, so the load cannot
      // replace them.
      The<IOManager>().LoadPlayerRecords();
      for (const char* scene : {"Home", "LevelCommonScene"}) {
        templates.Put(std::string("scenes/") + scene, "<Node name='bare'/>");
      }
      // A played tutorial and a given consent take both detours out of the loader's way; a test
      // about either one sets its field back before it calls Load().
      Player().tutorialPlayed = true;
      Player().consentGiven = 1;
    };
    return options;
  }

  // Loads the loader and lets it work; gives the scene that stands afterwards.
  std::string Load() {
    The<Scenes>().Load("LevelLoader");
    return After(10);
  }
  std::string After(int frames) {
    while (frames-- > 0) application.Frame(1 / 60.f);
    return The<Scenes>().Active();
  }

  void SetUp() override { application.Start(); }
};

}  // namespace tumbro
