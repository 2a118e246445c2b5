#pragma once
#include "engine/rules/Clearing.h"

namespace tumbro {

// Shows what a clearing did, pays what it earned and tells all who count along.
void ShowClearing(const ClearStep&);

// A brick has been shown leaving: its node and its record go.
void ForgetBrick(int32_t brickId);

}  // namespace tumbro
