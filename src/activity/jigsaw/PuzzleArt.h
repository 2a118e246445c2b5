// A jigsaw picture: its pieces in layers, and how it comes alive once it is finished. A stage's bundle holds it.
#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "persistence/Rewards.h"
#include "persistence/records/PuzzleSaveData.h"
#include "platform/base/Geometry.h"
#include "platform/scene/Describe.h"

namespace tumbro {

struct PuzzleArt {
  struct Prize {
    RewardKind kind = RewardKind::Gem;
    int32_t amount = 0;
  };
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

  int32_t puzzleArtID = 0;                           // its stage, and the place of its record in the player's
  std::vector<float> size;                           // art pixels
  int32_t freePieceNum = 0;                          // there from the start
  std::vector<std::vector<std::string>> layers;      // names of their pieces
  std::vector<Prize> prizes;                         // by layer; not in the picture's file: its levels bring them
  std::map<std::string, std::vector<float>> places;  // of the pieces: left, top, width, height
  std::vector<std::string> paint;                    // all pieces, back to front
  std::vector<Motion> alive;
  std::vector<Effect> effects;

  int32_t PieceNum() const;  // levels = pieces - free pieces
  Vec2 SizeOf(const std::string& piece) const;
  Vec2 MiddleOf(const std::string& piece) const;           // from the picture's middle, y up
  Vec2 FromMiddle(const std::vector<float>& point) const;  // the same for any point of the art
  void CheckSaveData(PuzzleSaveData&) const;  // brings the record to this picture's size; nothing placed is lost

  std::string Fault() const;  // why it can't be played; empty: it can

  static Type Describe();
};
inline auto Names(PuzzleArt::Motion::Kind*) {
  return std::array{"breathe", "sway", "rock", "hop", "bob", "drift"};
}
inline auto Names(PuzzleArt::Effect::Kind*) {
  return std::array{"rain", "wander", "twinkle", "rise", "wind"};
}

// The picture that is chosen on the home screen. Empty while it loads: buttons do nothing then.
struct CurrentPuzzle {
  std::shared_ptr<const PuzzleArt> art;
};

}  // namespace tumbro
