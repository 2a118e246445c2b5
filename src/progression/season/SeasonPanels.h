// What the season tells by itself: that a new one comes, and that the player's is over.
#pragma once
#include "progression/season/BattlePassSchedule.h"
#include "toolkit/dialogs/Dialog.h"
#include "toolkit/screens/Countdown.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {

// Both hold the panels' slot until they are gone, in whatever way.
class SeasonPanel : public Dialog {
 public:
  explicit SeasonPanel(RewardCoordinator::State turn) : turn_(turn) {}
  void HideAndCleanUp() override;

 private:
  RewardCoordinator::State turn_;
};

class SeasonAdvertiserPanel final : public SeasonPanel {
 public:
  SeasonAdvertiserPanel() : SeasonPanel(RewardCoordinator::State::seasonAdvertiser) {}
  static Type Describe();

  Ref<Countdown> remainingTime;

  void Initialize(const BattlePassScheduleItem&);
};

class SeasonOverPanel final : public SeasonPanel {
 public:
  SeasonOverPanel() : SeasonPanel(RewardCoordinator::State::seasonEnd) {}
  static Type Describe();

  Ref<Label> farewell;

  void Initialize(const BattlePassScheduleItem&);
};

// Opens them in their turn.
class SeasonAdvertiser {
 public:
  void Init();

 private:
  class Host;

  void CheckForShowAd();
  void ShowSeasonAdvertisement();
  void ShowSeasonEndPanel(const BattlePassScheduleItem&);

  bool adWaits_ = false;
  Ref<Host> host_;
};

}  // namespace tumbro
