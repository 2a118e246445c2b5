// The shaman's masks: ten that ranks open, then those of the seasons.
#pragma once
#include <cstdint>
#include <string>

#include "platform/motion/Rig.h"

namespace tumbro {

inline constexpr int32_t regularMasks = 10;

std::string MaskPicture(int32_t maskIndex);  // the first one's when there is no such mask
int32_t MaskCount();
void WearMask(Rig& shaman, int32_t maskIndex);
void WearMaskPicture(Rig& shaman, const std::string& picture);  // one that can't be owned

}  // namespace tumbro
