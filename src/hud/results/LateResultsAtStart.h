#pragma once
#include "engine/outside/LateResults.h"

namespace tumbro {

// Nothing is shown: home has the new rank.
class LateResultsAtStart final : public LateResults {
 public:
  void Pay(const EndedGame&) override;
};

}  // namespace tumbro
