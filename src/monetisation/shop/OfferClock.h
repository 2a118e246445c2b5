// When special offers run: one of three days as a welcome, then now and then one of twelve hours. By the trusted
// clock, and only when somebody asks.
#pragma once
#include <chrono>

#include "hud/flow/OfferManager.h"
#include "platform/base/DateTime.h"

namespace tumbro {

class OfferClock final : public OfferManager {
 public:
  OfferClock();

  bool IsAnyOfferActive() override;  // writes the player's record: not for every frame

 private:
  static Ticks GetTimeIntervalBetweenOffers();
  void CheckOfferState();
  void PlanNext(const DateTime& now);

  std::chrono::minutes ts_NewOfferStartedBack;  // an offer for somebody who comes back seems to run already
};

}  // namespace tumbro
