#pragma once
#include <algorithm>
#include <optional>

#include "platform/base/Geometry.h"

namespace tumbro {

// Half the frames are enough, and spare the battery, while little but breathing moves and no finger came for a while:
// soon under a dialog that holds the game still, late in a game that waits for its player. A wink or a passing spark
// doesn't end it, only what goes on.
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
    stir_ = Mix(stir_, lively ? 1.f : 0.f, std::min(seconds / remembered, 1.f));
    untouched_ += seconds;
    now_ = stir_ < (now_ ? .5f : .25f) && untouched_ > (gameStands ? 1.f : 10.f);
  }
  bool Now() const { return now_; }

 private:
  static constexpr float breathing = .3f;   // screen widths a second
  static constexpr float remembered = .7f;  // seconds

  float stir_ = 1;  // how much of the last moments was lively
  float untouched_ = 0;
  bool comesAndGoes_ = false;
  bool now_ = false;
};

}  // namespace tumbro
