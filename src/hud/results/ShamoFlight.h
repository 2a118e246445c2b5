// What the shamo counter sends to the map button, and how that takes it.
#pragma once
#include "toolkit/animations/HitAnimator.h"
#include "toolkit/screens/TutorialHand.h"

namespace tumbro {

// Its landing closes the counter.
class ShamoIconMover final : public HitAnimator {
 public:
  static Type Describe();
  Ref<Node> panel;

  void Started() override;

 protected:
  void OnEndOffTheAnimation() override;
};

// Shows the village's button when its guide is due: a copy of the button stands in for it, above everything else.
class HandInCanvasGameOverFTUE final : public TutorialHand {
 public:
  static Type Describe();
  Ref<Node> OrginalMapButton, go, ParticleMask;

  void Started() override;
  void SetMovement() override;
};

class MapButtonReceiveHit final : public HitReciever {
 public:
  static Type Describe();
  Ref<HandInCanvasGameOverFTUE> hand;

  void Started() override;
  void OnReceive(Vec2 hitPosition) override;
  void ShowParticle(Vec2) override {}
};

}  // namespace tumbro
