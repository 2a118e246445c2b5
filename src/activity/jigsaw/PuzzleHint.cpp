#include "activity/jigsaw/PuzzleHint.h"

#include "platform/motion/Tweens.h"
#include "platform/scene/Services.h"

namespace tumbro {

Type PuzzleHint::Describe() {
  return Described<PuzzleHint>(
      "PuzzleHint", {Field("HandMoveAnimation", &PuzzleHint::HandMoveAnimation), Field("piece", &PuzzleHint::piece)});
}

void PuzzleHint::PlayPuzzlePieceAnimation(const Node& start, const Image& end) {
  StopPuzzlePieceAnimation();
  piece->sprite = end.sprite;
  piece->node->place.size = end.node->place.size;
  Run(Show(start, *end.node));
}

void PuzzleHint::StopPuzzlePieceAnimation() {
  StopRoutines();
  The<Tweens>().Cancel(*HandMoveAnimation);
  HandMoveAnimation->SetActive(false);
}

Routine PuzzleHint::Show(Ref<const Node> start, Ref<const Node> end) {
  constexpr float rests = .66666f, moves = 1.5f;
  co_await NextFrame();  // the tray puts its pieces in order first
  if (!from_ && start) from_ = start->WorldPosition();
  while (start) {
    HandMoveAnimation->SetActive(true);
    HandMoveAnimation->SetWorldPosition(*from_);
    The<Tweens>().MoveToWorld(*HandMoveAnimation, end->WorldPosition(), moves).Delayed(rests);
    co_await Seconds(rests + moves);
    co_await Seconds(rests);
    HandMoveAnimation->SetActive(false);
  }
}

}  // namespace tumbro
