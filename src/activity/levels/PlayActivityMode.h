#pragma once
#include "analytics/DORevora.h"

namespace tumbro {

// Leaves for the chosen picture's next level. Nothing happens when it has none, or none can be read.
void PlayActivityMode(DORevora::LevelPlayingSource);

}  // namespace tumbro
