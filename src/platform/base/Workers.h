// The threads that decode pictures, open bundles and check what was fetched: as many as the machine has cores.
#pragma once
#include "platform/base/LimitedConcurrencyLevelTaskScheduler.h"

namespace tumbro {

struct Workers : LimitedConcurrencyLevelTaskScheduler {
  Workers() : LimitedConcurrencyLevelTaskScheduler(int(std::max(1u, std::thread::hardware_concurrency()))) {}
};

}  // namespace tumbro
