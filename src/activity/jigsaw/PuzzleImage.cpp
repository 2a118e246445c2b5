/*
 * Shows one place of the picture: first a sketch, then a glow while its piece is held nearby, at
 * last the piece itself. Outside measures how far a point is from the place, LightUp turns that
 * distance into the glow, and Update lets the glow die down.
 */
#include "activity/jigsaw/PuzzleImage.h"

#include <algorithm>
#include <utility>

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {

void PuzzleImage::UnlockPuzzle(float delay) {
  constexpr float seconds = 1.5f;
  piece->node->SetActive(false);
  node->SetActive(true);
  sketch->colour.a = glow->colour.a = 0;
  The<Tweens>().FadeTo(*sketch->node, 1, seconds).Delayed(delay).Eased(ease::OutCirc);
}

void PuzzleImage::CompleteThisPuzzlePiece() {
  constexpr float seconds = .35f;
  iOSHapticFeedback::Instance().PuzzleMatchVibration();
  The<SoundTrigger>().PlayBlockReleased();
  Node& shown = *piece->node;
  shown.SetActive(true);
  shown.place.scale = {};
  piece->colour.a = 0;
  sketch->colour.a = glow->colour.a = 1;
  Tweens& tweens = The<Tweens>();
  // The sketch may still be fading in from UnlockPuzzle, which would work against the fade out.
  tweens.Cancel(*sketch->node);
  tweens.FadeTo(shown, 1, seconds).Eased(ease::OutCirc);
  tweens.ScaleTo(shown, {1, 1}, seconds).Eased(ease::OutBack);
  tweens.FadeTo(*sketch->node, 0, seconds).Eased(ease::OutCirc);
  tweens.FadeTo(*glow->node, 0, seconds).Eased(ease::OutCirc).OnComplete([this] { node->SetActive(false); });
  placed_ = true;
}

float PuzzleImage::Outside(Vec2 world) const {
  Placement placed = node->Parent()->Placed();
  Vec2 way = (world - placed.toWorld * node->place.position) / placed.toWorld.a;
  Vec2 size = piece->node->place.size * SizeOfPicture;
  Vec2 reach = Vec2{std::max(size.x, LeastSize), std::max(size.y, LeastSize)} * (PuzzleImageCheckScale / 2);
  // The distance to a rectangle around the middle, 0 inside it. With a reach of 50 x 40 and a way
  // of (80, 80), 30 and 40 are left over, which makes 50.
  return Vec2{std::max(std::abs(way.x) - reach.x, 0.f), std::max(std::abs(way.y) - reach.y, 0.f)}.Length();
}

void PuzzleImage::LightUp(float outside) {
  glow->colour.a = std::clamp((outside - GlowMinDistance) / (GlowMaxDistance - GlowMinDistance), 0.f, 1.f);
  lit_ = true;
}

void PuzzleImage::Update() {
  // LightUp has to be called again before each Update to hold the glow. Otherwise it loses 2% in a
  // frame of .02 seconds, and about a third is left after one second. Once the piece is placed,
  // the tween alone fades it.
  if (!std::exchange(lit_, false) && !placed_) glow->colour.a *= 1 - std::min(node->world.clock.realDelta, 1.f);
}

}  // namespace tumbro
