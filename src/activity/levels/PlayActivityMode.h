#pragma once
#include "analytics/DORevora.h"

namespace tumbro {

// Leaves for the chosen picture's next level. Nothing happens when it has none, or none can be read.
void PlayActivityMode(DORevora::LevelPlayingSource);
void PlayLevel(DORevora::LevelPlayingSource, size_t index);  // of the same picture, from 0

}  // namespace tumbro
