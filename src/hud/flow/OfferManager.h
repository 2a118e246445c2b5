// Special offers.
#pragma once
namespace tumbro {

class OfferManager {
 public:
  virtual ~OfferManager() = default;

  virtual bool IsAnyOfferActive() { return false; }
  virtual bool IsForSale() const { return false; }  // what only stands there doesn't show itself
};

}  // namespace tumbro
