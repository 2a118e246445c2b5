// What a present holds, and what that is worth.
#pragma once
#include <cstdint>

#include "persistence/records/PresentObject.h"

namespace tumbro {

class Random;

constexpr int32_t dailyRewardedAdGemsLimit = 50;  // worth of the presents that a player collects in a day

PresentObject GetPresentObject(Random&);
int determineRandomSpecialRewardIndex(int n);  // n: 0 to 999,999
int32_t getPresentObjectGemValue(const PresentObject&);
// Keeps the day below its limit: what would be too much becomes fewer gems.
PresentObject adjustPresentObject(const PresentObject&, int32_t collectedToday, Random&);

}  // namespace tumbro
