// The week of gifts: one for each day on which the player comes, richer from day to day, from the beginning after a day
// without him. All of it is in the player's record, so a kill never parts a gift from its day.
#pragma once
#include <array>

#include "platform/base/DateTime.h"
#include "progression/gifts/RewardProvider.h"

namespace tumbro {

class DailyCalendar {
 public:
  static constexpr int week = 7;
  using Packages = std::array<RewardProvider::Package, week>;  // drawn until today, and none from tomorrow on

  struct Due {
    enum What { Nothing, Gift, Waiting } what = Nothing;  // Waiting: today's is drawn but not taken
    int day = 0;                                          // of the week, from 0
    bool welcomeBack = false;  // after two weeks without the player: as good as a seventh day
  };

  static Due WhatIsDue(DateTime now);
  static Due Check(DateTime now);  // and draws the gift if there is one, and saves all that
  static std::vector<Reward> Take(DateTime now);

  static int Today();  // from 0
  static Packages ReadMemory();
};

}  // namespace tumbro
