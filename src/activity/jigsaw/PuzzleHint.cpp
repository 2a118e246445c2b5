/*
 * Shows new players how a piece gets to its place: a hand carries a copy of it along a dotted
 * line, over and over. Starting it copies the look of the picture's piece and runs Show, which
 * repeats until it is stopped or its start is gone. Stopping ends the routine and the tween and
 * hides hand and dots.
 */
#include "activity/jigsaw/PuzzleHint.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Mirroring.h"

namespace tumbro {
namespace {

// Bulges to one side, as a hand moves.
SoftPath Way(Vec2 from, Vec2 to, float side) {
  // From (0, 0) to (100, 0) the middle point is (50, -14); with side -1 it is (50, 14).
  float bulge = .14f * side;
  Vec2 way = to - from;
  return SoftPath({from, Mix(from, to, .5f) + Vec2{way.y, -way.x} * bulge, to});
}

}  // namespace

Type PuzzleHint::Describe() {
  return Described<PuzzleHint>("PuzzleHint", {Field("HandMoveAnimation", &PuzzleHint::HandMoveAnimation),
                                              Field("piece", &PuzzleHint::piece), Field("dots", &PuzzleHint::dots)});
}

void PuzzleHint::PlayPuzzlePieceAnimation(const Image& start, const Image& end) {
  // Ends an earlier round first, or two routines would move the same hand.
  StopPuzzlePieceAnimation();
  piece->sprite = end.sprite;
  piece->node->place.size = end.node->place.size;
  Run(Show(*start.node, *end.node));
}

void PuzzleHint::StopPuzzlePieceAnimation() {
  StopRoutines();
  The<Tweens>().Cancel(*HandMoveAnimation);
  HandMoveAnimation->SetActive(false);
  dots->Show(0, {});
}

Routine PuzzleHint::Show(Ref<const Node> start, Ref<const Node> end) {
  constexpr float rests = .66666f, moves = 1.5f;
  co_await NextFrame();  // the tray puts its pieces in order first
  if (!from_ && start) from_ = start->WorldPosition();
  while (start) {
    // Worked out anew for each round, so the way stays right if the picture has moved since.
    Matrix toHere = node->ToWorld().Inverse();
    SoftPath way = Way(toHere * *from_, toHere * end->WorldPosition(), Mirroring::Sign(*node));
    float sizeInTray = start->place.size.x / end->place.size.x;
    HandMoveAnimation->SetActive(true);
    DrawLine(way);
    Carry(way, 0, sizeInTray);
    The<Tweens>()
        .ValueTo(*HandMoveAnimation, 0, 1, moves, [=, this](float part) { Carry(way, part, sizeInTray); })
        .Delayed(rests);
    // The hand rests, moves, and rests again at the goal: about 2.83 seconds a round.
    co_await Seconds(rests + moves);
    co_await Seconds(rests);
    HandMoveAnimation->SetActive(false);
    dots->Show(0, {});
  }
}

void PuzzleHint::DrawLine(const SoftPath& way) {
  constexpr float apart = 30;
  // A way of 300 gets 10 dots, at .05, .15 and so on to .95. Below 30 there are none, and nothing
  // is divided by 0.
  size_t count = size_t(way.Length() / apart);
  dots->Show(count, [&](Node& dot, size_t i) { dot.place.position = way.At((float(i) + .5f) / float(count)); });
}

// It grows out of the tray's size into that of the picture.
void PuzzleHint::Carry(const SoftPath& way, float part, float sizeInTray) {
  constexpr float grown = .5f;
  HandMoveAnimation->place.position = way.At(part);
  // Full size is reached halfway. From .5 in the tray, the piece is at .75 after a quarter of the
  // way.
  float size = Mix(sizeInTray, 1, ease::InOutSine(std::min(part / grown, 1.f)));
  piece->node->place.scale = {size, size};
}

}  // namespace tumbro
