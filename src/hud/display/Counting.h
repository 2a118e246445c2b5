#pragma once
#include <cstdint>

#include "platform/paint/Label.h"

namespace tumbro {

class Tween;

// Rolls the number on a label from `shown` to `target`, wherever an earlier roll has got to.
// Less than 0: nothing was shown, and there is nothing to roll.
Tween& Count(Label&, int32_t& shown, int32_t target, float seconds);

}  // namespace tumbro
