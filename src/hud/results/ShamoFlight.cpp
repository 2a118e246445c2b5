/*
 * Times what happens at both ends of the shamo's flight on top of the toolkit's hit animation: the
 * icon shrinks towards the end and takes its panel away on landing, and the button that is hit
 * sets its hand moving.
 */
#include "hud/results/ShamoFlight.h"

namespace tumbro {

Type ShamoIconMover::Describe() {
  return Described<ShamoIconMover>("ShamoIconMover", {}, {}, TypeOf<HitAnimator>());
}

void ShamoIconMover::Started() {
  HitAnimator::Started();
  // With a duration of 2 seconds, the icon keeps its size for 1.5 and shrinks to 0.4 of it in the
  // last 0.5.
  float begin = .75f * duration, rest = .25f * duration;
  After(begin, [this, rest] {
    Vec2 scale = node->place.scale;
    node->Add<TWEEN>().Initialize("get small", scale, scale * .4f, rest, ScaleOf(*node), Pattern::linear);
  });
}

void ShamoIconMover::OnEndOffTheAnimation() {
  HitAnimator::OnEndOffTheAnimation();
  if (panel) panel->world.Destroy(*panel);
}

Type MapButtonReceiveHit::Describe() {
  return Described<MapButtonReceiveHit>("MapButtonReceiveHit", {Field("hand", &MapButtonReceiveHit::hand)}, {},
                                        TypeOf<HitReciever>());
}

void MapButtonReceiveHit::Started() {
  Initialize();
  if (animation) animation->Initialize(*node);
  mySpriteHolder = node->Get<Image>();
}

void MapButtonReceiveHit::OnReceive(Vec2 hitPosition) {
  HitReciever::OnReceive(hitPosition);
  if (hand) hand->SetMovement();
}

}  // namespace tumbro
