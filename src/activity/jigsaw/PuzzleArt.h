// A jigsaw picture: its pieces in layers. A stage's bundle holds it.
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "persistence/Reward.h"
#include "persistence/records/PuzzleSaveData.h"
#include "platform/base/Describe.h"
#include "platform/base/Geometry.h"

namespace tumbro {

struct PuzzleArt {
  int32_t puzzleArtID = 0;                           // its stage, and the place of its record in the player's
  std::map<std::string, std::string> names;          // by language: "German"
  std::vector<float> size;                           // art pixels
  int32_t freePieceNum = 0;                          // there from the start
  std::vector<std::vector<std::string>> layers;      // names of their pieces
  std::vector<Reward> prizes;                        // by layer; not in the picture's file: its levels bring them
  std::map<std::string, std::vector<float>> places;  // of the pieces: left, top, width, height
  std::vector<std::string> paint;                    // all pieces, back to front

  std::string Name() const;  // in the player's language, else in English
  int32_t PieceNum() const;  // levels = pieces - free pieces
  Vec2 SizeOf(const std::string& piece) const;
  Vec2 MiddleOf(const std::string& piece) const;           // from the picture's middle, y up
  Vec2 FromMiddle(const std::vector<float>& point) const;  // the same for any point of the art
  void CheckSaveData(PuzzleSaveData&) const;  // brings the record to this picture's size; nothing placed is lost

  std::string Fault() const;  // why it can't be played; empty: it can

  static Type Describe();
};

// The picture that is chosen on the home screen. Empty while it loads: buttons do nothing then.
struct CurrentPuzzle {
  std::shared_ptr<const PuzzleArt> art;
};

}  // namespace tumbro
