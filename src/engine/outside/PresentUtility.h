// Decides when a brick may carry a present.
#pragma once
namespace tumbro {

struct Reward;

class PresentUtility {
 public:
  virtual ~PresentUtility() = default;

  // True when one came: it is then GameData.currentPresentObject.
  virtual bool IsEligibleToCreatePresentBlock_v3() { return false; }
  // Where a cleared one goes first: to a popup, or straight to its panel.
  virtual bool DecideForPresentBlockPopup() { return false; }
  virtual void AddPresentToPiggyBank(const Reward&) {}  // that of a game which was cut short
  virtual void SaveRecordsForPiggyBank(const Reward& /*presentGiven*/, bool /*willAddToTotalAmount*/) {}
};

}  // namespace tumbro
