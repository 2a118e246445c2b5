// The helper spirit, which may save a game that is about to end.
#pragma once
namespace tumbro {

class HelperSpirit {
 public:
  virtual ~HelperSpirit() = default;

  virtual void HelperSpiritRewardActivated() {}  // clears the board; the game goes on
};

}  // namespace tumbro
