// The piggy bank fills with the gems of presents; now and then it may be opened.
#pragma once
namespace tumbro {

class PiggyBankPanel {
 public:
  virtual ~PiggyBankPanel() = default;

  virtual bool IsPiggyOfferActive() { return false; }
};

}  // namespace tumbro
