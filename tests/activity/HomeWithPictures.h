// At home, for a player who has the pictures open.
#pragma once
#include "hud/GameScreen.h"

namespace tumbro {

struct HomeWithPictures : GameScreen {
  HomeWithPictures() : GameScreen(GameModeEnum::Normal, "Home") {
    player.shamanRank = 6;
    player.welcomeGiftGiven = true;
    player.currentActiveTheme = "activity";
  }
};

}  // namespace tumbro
