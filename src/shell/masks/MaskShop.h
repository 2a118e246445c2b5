// The shaman's masks as the player has them. Ten are sold; those of a season are earned in it, and sold once it is
// over.
#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "platform/base/Event.h"

namespace tumbro {

class MaskShop {
 public:
  Event<> changed;  // another one is owned or worn

  std::vector<int32_t> Masks() const;  // those that there are for this player
  bool Owns(int32_t mask) const;
  int32_t Worn() const;
  std::optional<int32_t> PriceOf(int32_t mask) const;  // none: not for sale
  bool IsOfAnotherSeason(int32_t mask) const;          // than the one that runs

  void Wear(int32_t mask);  // only if it is owned
  // Puts it on. False when it isn't for sale or the gems don't suffice; one that is owned costs nothing.
  bool BuyMask(int32_t mask);

 private:
  void ShowWorn();
};

}  // namespace tumbro
