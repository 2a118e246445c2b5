// What a present holds, and what that is worth.
#pragma once
#include <cstdint>

#include "persistence/Reward.h"

namespace tumbro {

class Random;

constexpr int32_t dailyRewardedAdGemsLimit = 50;  // worth of the presents that a player collects in a day

Reward GetPresentObject(Random&);
int determineRandomSpecialRewardIndex(int n);  // n: 0 to 999,999
int32_t getPresentObjectGemValue(const Reward&);
// Keeps the day below its limit: what would be too much becomes fewer gems.
Reward adjustPresentObject(const Reward&, int32_t collectedToday, Random&);

}  // namespace tumbro
