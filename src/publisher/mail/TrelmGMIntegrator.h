#pragma once
#include "persistence/time/TimeRequester.h"
#include "platform/base/Describe.h"

namespace tumbro {

// Looks for letters when its scene opens, as soon as the trusted time is known.
class TrelmGMIntegrator final : public TimeRequester {
 public:
  static Type Describe() { return Described<TrelmGMIntegrator>("TrelmGMIntegrator", {}); }

  void Started() override;
  void SetInternetTime(DateTime) override;

 private:
  void ShowMailRewardPanel();
};

}  // namespace tumbro
