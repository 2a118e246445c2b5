// How a jigsaw picture comes alive once it is finished.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "activity/jigsaw/PuzzleArt.h"

namespace tumbro {

struct PuzzleLife {
  // What a piece does in the finished picture. Things that share a boat have equal numbers.
  struct Motion {
    enum class Kind { Breathe, Sway, Rock, Hop, Bob, Drift };
    std::string piece;
    Kind move = Kind::Bob;
    float by = 0;              // art pixels; degrees for sway and rock; a share for breathe
    float seconds = 1;         // there and back
    std::vector<float> pivot;  // in the picture, y down; none: the piece's middle
    float after = 0;
    static Type Describe();
  };
  struct Effect {
    enum class Kind { Rain, Wander, Twinkle, Rise, Wind };
    std::string picture;
    std::vector<float> at;
    Kind move = Kind::Rise;
    float every = 1;  // seconds
    float spread = 0;
    std::vector<Colour> tint;
    static Type Describe();
  };

  std::vector<Motion> alive;
  std::vector<Effect> effects;

  std::string Fault(const PuzzleArt&) const;  // why that picture can't live so; empty: it can

  static Type Describe();
};
inline auto Names(PuzzleLife::Motion::Kind*) {
  return std::array{"breathe", "sway", "rock", "hop", "bob", "drift"};
}
inline auto Names(PuzzleLife::Effect::Kind*) {
  return std::array{"rain", "wander", "twinkle", "rise", "wind"};
}

}  // namespace tumbro
