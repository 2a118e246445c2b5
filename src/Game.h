// What every program starts with that plays the whole game.
#pragma once
#include "monetisation/Prepare.h"
#include "persistence/Prepare.h"
#include "platform/application/Application.h"

namespace tumbro {

inline void PrepareGame() {
  PrepareMonetisation();  // the last folder, and with it all before
  LoadPlayer();
}

inline Options GameOptions() {
  Options options;
  options.scene = "LevelLoader";
  options.prepare = PrepareGame;
  return options;
}

}  // namespace tumbro
