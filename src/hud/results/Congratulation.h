#pragma once
#include <cstdint>

namespace tumbro {

enum class RewardKind : int32_t;

// What a new rank has brought, in the order of its numbers; Reward is a thing with an amount.
enum class Congratulation : int32_t { Charger = 1, Collector, Smasher, Shaman, Mask, GemGift, Winter, Reward };

// One thing in a chest.
struct Gift {
  Congratulation congratulationType = Congratulation::Reward;
  int32_t unlockRank = 0;
  RewardKind rewardType{};  // of a reward; others are shown and give nothing
  int32_t amount = 0;       // of a reward, or of the gems of a new rank
};

}  // namespace tumbro
