#pragma once
#include "platform/paint/Image.h"
#include "platform/scene/Node.h"

namespace tumbro {

// The place of a piece in the picture: an outline that waits for it, and glows as it comes near.
class PuzzleImage final : public Component {
 public:
  static constexpr float GlowMinDistance = 75, GlowMaxDistance = 15;  // art pixels from where it would snap in
  static constexpr float PuzzleImageCheckScale = 3;                   // it snaps in within 1.5 sizes to each side
  static constexpr float SizeOfPicture = .2f;                         // a piece's size to the hand, as a share
  static constexpr float LeastSize = 60;                              // small and flat ones must be easy to hit too

  int puzzleId = 0;  // counted from 0
  Ref<Image> piece, sketch, glow;

  void UnlockPuzzle(float delay);  // its outline appears
  void CompleteThisPuzzlePiece();  // the player has just put it there

  // How far outside the place where it snaps in, in art pixels; 0 within. The outline glows as the piece comes near.
  float Outside(Vec2 world) const;
  void LightUp(float outside);

  void Update() override;

 private:
  bool lit_ = false;  // in this frame
  bool placed_ = false;
};

}  // namespace tumbro
