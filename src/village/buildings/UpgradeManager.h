// Where a building stands on its way to the next level.
#pragma once
#include <cstdint>
#include <vector>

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

  States CurrentState() const { return currentState; }
  UpgradeUIState GetUpgradeUIState() const;
  int32_t Cost() const;  // of the next level, in red shamo; 0 when there is none
  std::vector<prerequisiteItem> GetPrerequisiteItems() const;
  std::vector<shamoRequiredItem> GetShamoRequiredItems() const;

 private:
  bool IsShamoEnough() const;
  bool IsPrerequisiteSatisfied() const;
  void SetCurrentState(States);
  void OnEnterUpgrading(bool onLoading);
  void OnUpgradeComplete();

  TribeElements& owner;
  States currentState = States::void_;
};

}  // namespace tumbro
