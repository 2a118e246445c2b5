// Keeps the gems of presents that the player lets go. Once it is charged it glows for some days, then it is emptied.
#pragma once
#include <cstdint>

#include "platform/base/Event.h"

namespace tumbro {

class PiggyBank {
 public:
  enum class Fate { Kept, Filled, Burnt };  // Filled: there is room for no more. Burnt: there was none

  Event<> OnChange;  // when the gems are seen to arrive

  // The pending present becomes gems in here, at once and for good. A burnt one stays pending, worth nothing: no other
  // comes in this game.
  Fate AddPresentToPiggyBank();

  void AddGem();  // if there is room

  bool IsCharged() const;
  bool IsPiggyOfferActive() const;
  void ManagePiggyBankOffer();  // begins its days, or ends them
  int CalculateExtraRatio() const;

 private:
  void ResetPiggyBankContent();
};

}  // namespace tumbro
