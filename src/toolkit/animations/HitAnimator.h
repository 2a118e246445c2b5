#pragma once
#include "toolkit/animations/HitReciever.h"
#include "toolkit/motion/TWEEN.h"

namespace tumbro {

// Flies along a curve to a receiver, tells it of the landing and is gone. Starts by itself on its first frame. On a
// node with a ContactSensor it also lands when it touches any receiver.
class HitAnimator : public Component {
 public:
  static Type Describe();

  float duration = 1;
  float accelerationTuner = 1;  // exponent of the flight's pattern
  bool reverseAcceleration = false;
  Ref<HitReciever> destination;
  float CurveTuner = 2;  // height goes with that power of the way across
  bool reverseCurve = false;
  bool withScaleDown = false;
  Vec2 minimumScale{1, 1};
  bool UseLocalPosition = false;  // flies with the parent that it shares with the receiver

  void Started() override;
  virtual void Move(Pattern);

 protected:
  // Once a flight, however it ends: rewards may be paid here.
  virtual void OnEndOffTheAnimation();
  void ListenToContacts();

  Ref<TWEEN> tween;
  Vec2 HitPosition;  // in the world

 private:
  void Land();
  bool landed_ = false;
};

// A trail that sets off a little later, each on its own curve.
class PrefabTrailGoToMapIcon final : public HitAnimator {
 public:
  static Type Describe();
  float delay = .6f;
  void Started() override { ListenToContacts(); }
  void Initialize(Vec2 source, Node& destination_);
};

}  // namespace tumbro
