#pragma once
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

  virtual void Initialize();
  virtual void OnReceive(Vec2 hitPosition);
  virtual void ShowParticle(Vec2 pos);
  virtual Vec2 GetDestinationPos();
  void SetSpriteAndTransform(Image* mySpriteHolder_, Node& animated);
};

}  // namespace tumbro
