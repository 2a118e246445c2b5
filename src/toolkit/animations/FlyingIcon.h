// Small things fly to where they are counted, and are gone once they have arrived.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "platform/motion/Ease.h"
#include "platform/scene/Node.h"

namespace tumbro {

struct Flight {
  Vec2 to;  // in the world
  float seconds = 1;
  Ease eased = ease::Linear;
  float delay = 0;
  std::optional<float> scale = {};  // when it arrives, if it changes along with the way
};

void Fly(Node&, const Flight&, std::function<void()> arrived = {});

// A picture that can set out from a place in the world.
Node& AddIcon(Node& parent, const std::string& picture, Vec2 from, float scale);

// What has been cleared, from a place on the board. Gives the seconds that it takes. With a firecracker it leaves
// sparks behind.
float FlyIcon(Vec2 from, const Node& to, const std::string& picture, bool firecracker = false,
              std::function<void()> arrived = {});

}  // namespace tumbro
