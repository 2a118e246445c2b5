// What every program starts with that plays the whole game.
#pragma once
#include "persistence/Prepare.h"
#include "platform/application/Application.h"
#include "publisher/Prepare.h"

namespace tumbro {

inline void PrepareGame() {
  PreparePublisher();  // the last folder, and with it all before
  LoadPlayer();
}

inline Options GameOptions() {
  Options options;
  options.scene = "LevelLoader";
  options.prepare = PrepareGame;
  return options;
}

}  // namespace tumbro
