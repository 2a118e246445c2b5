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

// Once the shamo is there, a hand taps the button of players who have never built in the village.
class MapButtonReceiveHit final : public HitReciever {
 public:
  static Type Describe();
  Ref<TutorialHand> hand;

  void Started() override;
  void OnReceive(Vec2 hitPosition) override;
  void ShowParticle(Vec2) override {}
};

}  // namespace tumbro
