// What has been cleared flies to whoever counts it.
#pragma once
#include <functional>
#include <string>

#include "platform/scene/Node.h"

namespace tumbro {

// From a place on the board. Gives the seconds that it takes. With a firecracker it leaves sparks behind.
float FlyIcon(Vec2 from, const Node& to, const std::string& picture, bool firecracker = false,
              std::function<void()> arrived = {});

}  // namespace tumbro
