#pragma once
#include <cstdint>

namespace tumbro {

struct ChallengeData {
  int32_t scoreToBeat = -1;  // below 0: none
};

}  // namespace tumbro
