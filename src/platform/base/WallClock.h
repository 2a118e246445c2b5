// The device's date and time. Features that must not be cheated ask the trusted clock instead.
#pragma once
#include <chrono>

namespace tumbro {

using Moment = std::chrono::system_clock::time_point;

class WallClock {
 public:
  virtual ~WallClock() = default;
  virtual Moment Now() const { return std::chrono::system_clock::now(); }
  virtual bool Trusted() const { return false; }  // the player can't turn it
};

}  // namespace tumbro
