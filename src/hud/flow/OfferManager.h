// Special offers.
#pragma once
namespace tumbro {

class OfferManager {
 public:
  virtual ~OfferManager() = default;

  virtual bool IsAnyOfferActive() { return false; }
};

}  // namespace tumbro
