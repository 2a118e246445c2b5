#pragma once
#include <array>

#include "platform/motion/Particles.h"
#include "platform/paint/Image.h"
#include "toolkit/animations/BaseAnimation.h"

namespace tumbro {

// What flying things land on: a counter, a bar, a map button.
class HitReciever : public Component {
 public:
  static Type Describe();

  Ref<BaseAnimation> animation;    // played with each landing
  Ref<Image> mySpriteHolder;       // what they aim at; empty: this node's origin
  float destinationYOffset = .7f;  // above its pivot, as a share of its height
  float destinationXOffset = 0;    // beside it, as a share of half its width
  Ref<Particles> myParticle;       // played where they land
  bool DeactiveCollider = false;

  // What it does by itself, without a component for the animation.
  enum class HitAnimationTypes { None, ShakeAnimation, NoAnimation };
  HitAnimationTypes ownAnimation = HitAnimationTypes::None;

  virtual void Initialize();
  virtual void OnReceive(Vec2 hitPosition);
  virtual void ShowParticle(Vec2 pos);
  virtual Vec2 GetDestinationPos();
  void SetSpriteAndTransform(Image* mySpriteHolder_, Node& animated);

 private:
  void ShowOwnAnimation();

  Ref<TWEEN> tween;
  Ref<Node> animatedObject;  // none: this node
};
inline auto Names(HitReciever::HitAnimationTypes*) {
  return std::array{"None", "ShakeAnimation", "NoAnimation"};
}

}  // namespace tumbro
