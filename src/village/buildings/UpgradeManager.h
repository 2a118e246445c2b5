// Where a building stands on its way to the next level.
#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "platform/base/DateTime.h"
#include "village/buildings/MenuRecords.h"

namespace tumbro {

class TribeElements;

class UpgradeManager {
 public:
  // The record keeps them by number.
  enum class States {
    Upgrding,
    NoPreNoShamo,
    NoPre,
    NoShamo,
    readyToUpgrade,
    fullyUpgrade,
    temp,  // an upgrade has ended; what comes next is being decided
    void_
  };

  explicit UpgradeManager(TribeElements& building) : owner(building) {}

  void LoadCurrentState();  // once all buildings of the tribe know their levels
  void SendDataForPacking();
  void OnClickForUpgrade();  // pays and begins, if it is ready
  void DefineState();        // after shamo or other buildings have changed

  // For totems of the old kind, whose upgrades and stores also go on while nobody looks
  void FollowClock();
  void FinishNow();
  int GetTimeInNeed() const;                   // seconds of the next upgrade, or what is left of the present one; or -1
  int32_t GemInNeedToCompleteUpgrade() const;  // 0 when nothing can be finished
  double SecondsSince() const;                 // …the clock was followed

  States CurrentState() const { return currentState; }
  UpgradeUIState GetUpgradeUIState() const;
  int32_t Cost() const;  // of the next level, in red shamo or wisdom; 0 when there is none
  int32_t Held() const;  // of that, by the player
  std::vector<prerequisiteItem> GetPrerequisiteItems() const;
  std::vector<shamoRequiredItem> GetShamoRequiredItems() const;

 private:
  bool IsShamoEnough() const;
  bool IsPrerequisiteSatisfied() const;
  void SetCurrentState(States);
  void OnEnterUpgrading(bool onLoading);
  void OnUpgradeComplete();
  void AnnounceTotem(bool ready);
  void ReadTime(std::string_view saved);

  TribeElements& owner;
  States currentState = States::void_;
  double remainingUpgradeTime = 0;  // when `followed` was now
  DateTime followed;
};

}  // namespace tumbro
