// Animations that move, squash or turn a thing.
#pragma once
#include "toolkit/animations/AlphaHolder.h"
#include "toolkit/animations/BaseAnimation.h"

namespace tumbro {

// Wobbles about the view until it stands still again.
void Shake(TWEEN&, Node&, float range = .8f);

// For owners that want one, and nothing to be seen.
class NoAnimation final : public BaseAnimation {
 public:
  static Type Describe() { return Described<NoAnimation>("NoAnimation", {}, {}, TypeOf<BaseAnimation>()); }
  void ShowAnimation() override {}
};

class ShakeAnimation final : public BaseAnimation {
 public:
  static Type Describe();
  float shakeRange = .8f;  // degrees
  void ShowAnimation() override;
};

// Bobs for ever, from where it stands to DownLimit below.
class FloatingAnimation final : public BaseAnimation {
 public:
  static Type Describe();
  float DownLimit = 15;
  float Duration = 1;
  float offset = 0;  // begins that share of the way further down, so that neighbours don't bob alike
  float Strength = 2;
  void ShowAnimation() override;
  void Started() override;

 private:
  void GoDown();
  Vec2 startPos;
};

// Drifts to the left for ever, and comes back from the right. Its parent is scaled so that both happen out of sight.
class CloudAnimation final : public Component {
 public:
  static Type Describe();
  float animationTime = 20;  // seconds for one part of the way
  float moveByX = -200;
  void Started() override { CheckLocationAndAnimate(); }

 private:
  void CheckLocationAndAnimate();
};

// Rises to a place, fades on the way and is gone.
class GoUpAndFadeOut : public BaseAnimation {
 public:
  static Type Describe();
  Ref<Node> upDestination;
  float GoUpDuration = 1;
  float DelayToStartFadeOut = .5f;
  float FadeOutDuration = .5f;
  bool VisibleOnStart = false;
  void ShowAnimation() override;
  void Started() override;

 private:
  AlphaHolder alphaHolder;
};

// Swallows what it has caught: narrow and tall, then back with a wobble.
class HappyRecieveAnimation final : public BaseAnimation {
 public:
  static Type Describe();
  float scaleDownPercentage = .6f;
  float scaleUpduration = .15f;
  float scaleDownDuration = .5f;
  void ShowAnimation() override;
  void Started() override { Initialize(*node); }
};

// Crouches, jumps and lands.
class JumpUp final : public BaseAnimation {
 public:
  static Type Describe();
  float jumpAmount = 1;  // world units
  float durationForGetReadyToJump = .2f;
  float durationofJumpUp = .2f;
  float durationOfJumpdown = .2f;
  float GetTotalDuration() const { return durationForGetReadyToJump + durationofJumpUp + durationOfJumpdown; }
  void ShowAnimation() override;
  void Stop() override;
  void Started() override;

 private:
  void Rise();
  void Fall();
  std::shared_ptr<TWEEN_NODE> ScaleBack(Vec2 to, float seconds);
  Vec2 firstPos;
};

// Whole turns about each axis of the world. A single number is about the view: -1 turns clockwise.
struct Axis {
  int32_t x = 0, y = 0, z = 0;

  static Type Describe();
};

// Turns for ever. About "0 1 0" like a coin that stands on its edge: half of the time its back is seen.
class SteadyRotation final : public BaseAnimation {
 public:
  static Type Describe();
  float speed = .03f;  // turns a second; the light behind a prize is calm enough to spare frames
  Axis axis{0, 0, 1};
  bool realTime = false;  // also while game time stands still
  void ShowAnimation() override;
  void Pause() override {}
  void Created() override;
  void Inherit(Look&) override;

 private:
  Vec2 tilt_;  // degrees out of the picture: about x, and then about y
};

}  // namespace tumbro
