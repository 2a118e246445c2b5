#pragma once
#include <optional>

namespace tumbro {

// Half the frames are enough, and spare the battery, while nothing but breathing moves and no finger came for a while:
// soon under a dialog that holds the game still, late in a game that waits for its player.
class Calm {
 public:
  static constexpr float framesPerSecond = 30;

  void Touched() {
    untouched_ = 0;
    now_ = false;
  }
  // `moved`: the longest way that anything went since the last frame, in screen widths; empty if shapes came or went.
  void Frame(float seconds, bool gameStands, std::optional<float> moved) {
    bool lively = moved ? *moved > breathing * seconds : comesAndGoes_;  // once is a wink, twice are sparks
    comesAndGoes_ = !moved;
    quiet_ = lively ? 0 : quiet_ + seconds;
    untouched_ += seconds;
    now_ = quiet_ > .5f && untouched_ > (gameStands ? 1.f : 10.f);
  }
  bool Now() const { return now_; }

 private:
  static constexpr float breathing = .3f;  // screen widths a second

  float quiet_ = 0;
  float untouched_ = 0;
  bool comesAndGoes_ = false;
  bool now_ = false;
};

}  // namespace tumbro
