// What every program of the game starts with: the game itself, its tools and its tests.
#pragma once
#include "platform/application/Application.h"

namespace tumbro {

inline void PrepareGame() {}

inline Options GameOptions() {
  Options options;
  options.scene = "LevelCommonScene";
  options.prepare = PrepareGame;
  return options;
}

}  // namespace tumbro
