// What every program of the game starts with: the game itself, its tools and its tests.
#pragma once
#include "effects/PrepareEffects.h"
#include "engine/play/PreparePlay.h"
#include "engine/scene/KnowBoard.h"
#include "hud/display/PrepareDisplay.h"
#include "hud/flow/PrepareFlow.h"
#include "hud/results/KnowResults.h"
#include "persistence/servers/PrepareServers.h"
#include "platform/application/Application.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "progression/rank/RankRules.h"
#include "shell/KnowShell.h"
#include "toolkit/KnowToolkit.h"
#include "village/shamo/ShamoStore.h"

namespace tumbro {

inline void PrepareGame() {
  KnowToolkit(The<Templates>());
  KnowBoard(The<Templates>());
  PreparePlay(The<Templates>());
  PrepareServers();
  KnowShell(The<Templates>());
  PrepareDisplay(The<Templates>());
  PrepareFlow(The<Templates>());
  PrepareEffects(The<Templates>());
  KnowResults(The<Templates>());
  PrepareShamo();
  PrepareRank();
}

inline Options GameOptions() {
  Options options;
  options.scene = "LevelLoader";
  options.prepare = PrepareGame;
  return options;
}

}  // namespace tumbro
