#pragma once
#include <optional>

#include "platform/motion/SoftPath.h"
#include "platform/paint/Image.h"
#include "platform/scene/Node.h"
#include "toolkit/screens/Copies.h"

namespace tumbro {

// A hand that shows, again and again, where a piece of the tray belongs.
class PuzzleHint final : public Component {
 public:
  static Type Describe();

  Ref<Node> HandMoveAnimation;  // the hand, with a pale copy of the piece
  Ref<Image> piece;
  Ref<Copies> dots;  // the line along which it goes

  void PlayPuzzlePieceAnimation(const Image& start, const Image& end);
  void StopPuzzlePieceAnimation();

 private:
  Routine Show(Ref<const Node> start, Ref<const Node> end);
  void DrawLine(const SoftPath&);
  void Carry(const SoftPath&, float part, float sizeInTray);

  std::optional<Vec2> from_;  // where the tray's first piece lay: its slot may just be opening again
};

}  // namespace tumbro
