// What the season tells by itself: that a new one comes, and that the player's is over.
#pragma once
#include "platform/motion/Rig.h"
#include "progression/season/BattlePassSchedule.h"
#include "toolkit/dialogs/DialogInTurn.h"
#include "toolkit/screens/Countdown.h"

namespace tumbro {

class SeasonAdvertiserPanel final : public DialogInTurn {
 public:
  static Type Describe();

  Ref<Countdown> remainingTime;

  void Initialize(const BattlePassScheduleItem&);
};

class SeasonOverPanel final : public DialogInTurn {
 public:
  static Type Describe();

  Ref<Label> farewell;
  Ref<Rig> shaman;

  void Initialize(const BattlePassScheduleItem&);
};

// Opens them in their turn, and the road when a stage was completed by a game that ended before its star had landed.
class SeasonAdvertiser {
 public:
  void Init();

 private:
  class Host;

  void WaitForAppropriateTime(RewardCoordinator::State, std::function<void()> open);
  void CheckForShowAd();
  void ShowSeasonAdvertisement();
  void TellOfLastSeason();  // also who has only played on since its end
  // The last one that was completed: paid, but its road hasn't been shown. Survives a kill.
  std::optional<int32_t> UnseenStage() const;
  void KeepUnseenStage(std::optional<int32_t>);
  void RemindOfMissedStage();
  void ShowMissedStage();

  Ref<Host> host_;
};

}  // namespace tumbro
