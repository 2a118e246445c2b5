#pragma once
#include <string>

namespace tumbro {

enum class RewardKind : int32_t;

std::string PictureOf(RewardKind);
bool ThereIsOne(RewardKind);  // of each: no number stands beside its picture

}  // namespace tumbro
