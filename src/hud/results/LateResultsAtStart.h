#pragma once
#include "engine/outside/LateResults.h"

namespace tumbro {

// Home shows the rank, and opens the chest of a new one.
class LateResultsAtStart final : public LateResults {
 public:
  void Pay(const EndedGame&) override;
};

}  // namespace tumbro
