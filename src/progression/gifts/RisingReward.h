#pragma once
#include <string>

#include "platform/base/Geometry.h"

namespace tumbro {

class Node;

// Shows something that has been paid: it pops up there in the world, rises and fades. It lives on the given layer.
void ShowRisingReward(Node& layer, Vec2 place, const std::string& picture, const std::string& text);
constexpr float risingRewardSeconds = 1.8f;

}  // namespace tumbro
