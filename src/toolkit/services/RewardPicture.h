#pragma once
#include <string>

namespace tumbro {

enum class RewardKind : int32_t;

std::string PictureOf(RewardKind);
bool ThereIsOne(RewardKind);  // of each: no number stands beside its picture

// Why no table may name it: nobody pays it, or it has no picture of its own. Empty: it may.
std::string FindFaultIn(RewardKind);

}  // namespace tumbro
