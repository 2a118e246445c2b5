#pragma once
#include <nlohmann/json_fwd.hpp>

#include "platform/base/Geometry.h"

namespace tumbro {

// How the driver reaches the board that is being played. The game provides one; errors are std::runtime_error.
class BoardAccess {
 public:
  virtual ~BoardAccess() = default;

  // {"rows": [[8 ids] from row 0 up], "bricks": {"id": {"type": …, "colour": …, "feature": …}}, "next": […]}
  virtual nlohmann::ordered_json Show() const = 0;
  virtual void Load(const nlohmann::ordered_json&) = 0;
  // Where in the world a finger would take that brick.
  virtual Vec2 Grip(int brick) const = 0;
};

}  // namespace tumbro
