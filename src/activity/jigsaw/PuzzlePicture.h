// The picture: its pieces where they belong, and the outlines of those that are still missing.
#pragma once
#include <optional>
#include <vector>

#include "activity/jigsaw/PuzzleImage.h"
#include "activity/jigsaw/PuzzleProgress.h"
#include "activity/jigsaw/PuzzleStage.h"

namespace tumbro {

class PuzzlePicture final : public Component {
 public:
  static Type Describe();

  Ref<Node> pieces, outlines;

  void CreatePuzzleArt(const PuzzleProgress&);
  std::string SpriteOf(const std::string& piece, bool grey);
  PuzzleImage& At(int piece) const { return *images_[piece]; }
  void Unlock(const PuzzleProgress&, int layer);  // its outlines appear one after the other

  void LetNeighboursHop(int piece) const;

  // All that is in it moves from now on. The pieces wake one after the other, back to front.
  void ComeAlive(const PuzzleArt&, bool atOnce);

 private:
  Image& AddPicture(Node& parent, const std::string& name, const std::string& file, Vec2 size);

  std::optional<StagePictures> pictures_;
  PuzzleLife life_;
  std::vector<Ref<PuzzleImage>> images_;
};

// A piece's small movement in the finished picture. Only its look moves.
class PieceMotion final : public Component {
 public:
  PuzzleLife::Motion motion;
  Vec2 pivot;  // from the piece's middle
  float wakes = 0;

  void BecameEnabled() override;
  void Inherit(Look&) override;

 private:
  double begin_ = 0;
};

}  // namespace tumbro
