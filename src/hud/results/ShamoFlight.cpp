#include "hud/results/ShamoFlight.h"

#include "platform/base/Log.h"

namespace tumbro {

Type ShamoIconMover::Describe() {
  return Described<ShamoIconMover>("ShamoIconMover", {}, {}, TypeOf<HitAnimator>());
}

void ShamoIconMover::Started() {
  HitAnimator::Started();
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

Type HandInCanvasGameOverFTUE::Describe() {
  using H = HandInCanvasGameOverFTUE;
  return Described<H>(
      "HandInCanvasGameOverFTUE",
      {Field("OrginalMapButton", &H::OrginalMapButton), Field("go", &H::go), Field("ParticleMask", &H::ParticleMask)},
      {}, TypeOf<TutorialHand>());
}

void HandInCanvasGameOverFTUE::Started() {
  TutorialHand::Started();
  After(0, [this] {
    if (!OrginalMapButton) {
      return LogError("Define orginal map button pointer in the HandInCanvasGameOverFTUE component");
    }
    OrginalMapButton->SetActive(false);
    if (ParticleMask) ParticleMask->SetActive(false);
  });
}

void HandInCanvasGameOverFTUE::SetMovement() {
  TutorialHand::SetMovement();
  if (go) go->SetActive(true);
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
