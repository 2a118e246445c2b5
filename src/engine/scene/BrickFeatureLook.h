// Frost, stone, vine and ice on a brick.
#pragma once
#include "engine/rules/BrickFeature.h"

namespace tumbro {

class Node;

void PutOnFeature(Node& brick, BrickThemeTypeEnum, int length, int skin);
void TakeOffFeature(Node& brick, BrickThemeTypeEnum);

}  // namespace tumbro
