#pragma once
#include <string>

namespace tumbro {

enum class RewardKind : int32_t;

std::string PictureOf(RewardKind);

}  // namespace tumbro
