#pragma once
#include <array>
#include <cstdint>

#include "persistence/Reward.h"
#include "platform/base/Describe.h"

namespace tumbro {

// A new rank also opens the shaman's magic and the winter.
enum class Congratulation { Reward, Shaman, Winter };
inline auto Names(Congratulation*) {
  return std::array{"Reward", "Shaman", "Winter"};
}

// One thing in a chest. It has been given before.
struct Gift {
  Reward reward;
  int32_t unlockRank = 0;  // that has brought it; 0: something else has
  Congratulation congratulationType = Congratulation::Reward;

  static Type Describe();
};

}  // namespace tumbro
