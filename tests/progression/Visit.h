// The real game on some day, for a player for whom nothing else is due.
#pragma once
#include <functional>
#include <string>

#include "Game.h"
#include "persistence/Player.h"
#include "platform/application/Driver.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/World.h"

namespace tumbro {

struct Visit {
  // Declared before the driver, whose setup reads the path. It is therefore also destroyed after
  // it, so the folder is there while the game shuts down.
  ScratchFolder folder;
  Driver driver;

  // `before` says what is different about the player.
  Visit(
      const char* scene, DateTime day, int gamesEnded = 0, std::function<void()> before = [] {})
      : driver(SetupOf(folder, scene, day, gamesEnded, std::move(before))) {
    Pass(4);
  }
  // Static, since it runs before the driver member exists.
  static Driver::Setup SetupOf(const ScratchFolder& folder, const char* scene, DateTime day, int gamesEnded,
                               std::function<void()> before) {
    Driver::Setup setup;
    setup.clock = day.ToMoment();
    setup.options = GameOptions();
    setup.options.data = folder.path;
    setup.options.scene = scene;
    // Copies what it captures, because it may run when SetupOf's parameters are gone.
    setup.options.prepare = [=] {
      PrepareGame();
      UserPref& player = Player();
      player.tutorialPlayed = player.welcomeGiftGiven = player.tribeTutorialShown = true;
      player.count_TotalGameEnd = gamesEnded;
      player.lastTimeGameOpened = player.lastTimeGameOpenedandRewardsClaimed = day;  // today's gift is taken
      player.rewardTypesMemorised = "0;-1;-1;-1;-1;-1;-1";
      player.rewardAmounMemorised = "0;0;0;0;0;0;0";
      player.lastDateOfSeasonAds = player.shareWithFriendsPopupLastOpenDate = day;
      player.shamansTreasurePopupLastOpenDate = player.themedOfferPopupLastOpenDate = day;
      // Comes last, so that a test can override the values set above.
      before();
    };
    return setup;
  }

  void Pass(double seconds) { driver.Do("seconds " + std::to_string(seconds)); }
  // Finds a component that is already in the world and gives null if there is none; it opens
  // nothing.
  template <class C>
  C* Open() {
    return The<World>().FindComponent<C>();
  }
};

}  // namespace tumbro
