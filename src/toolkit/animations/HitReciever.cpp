/*
 * Gives flying things a point to aim at and answers their landing with an animation and particles.
 * A set animation comes first, then ownAnimation; the particles follow in either case.
 * SetSpriteAndTransform changes together what is aimed at and what moves.
 */
#include "toolkit/animations/HitReciever.h"

#include "platform/base/Log.h"
#include "platform/input/Colliders.h"
#include "toolkit/animations/Movements.h"

namespace tumbro {

Type HitReciever::Describe() {
  using H = HitReciever;
  return Described<H>("HitReciever",
                      {Field("animation", &H::animation), Field("mySpriteHolder", &H::mySpriteHolder),
                       Field("destinationYOffset", &H::destinationYOffset),
                       Field("destinationXOffset", &H::destinationXOffset), Field("myParticle", &H::myParticle),
                       Field("DeactiveCollider", &H::DeactiveCollider), Field("ownAnimation", &H::ownAnimation)});
}

void HitReciever::Initialize() {
  // Also turns it on again when DeactiveCollider is false.
  if (auto* collider = node->Get<Collider>()) collider->SetEnabled(!DeactiveCollider);
}

void HitReciever::OnReceive(Vec2 hitPosition) {
  if (animation) {
    animation->ShowAnimation();
  } else if (ownAnimation != HitAnimationTypes::None) {
    ShowOwnAnimation();
  } else if (mySpriteHolder) {
    // Comes only when a picture is aimed at and neither animation is chosen; NoAnimation keeps it
    // still without this message.
    LogError("Forget to set the animation on hitReciever");
  }
  ShowParticle(hitPosition);
}

void HitReciever::ShowOwnAnimation() {
  if (ownAnimation == HitAnimationTypes::NoAnimation) return;
  // One tween for all landings: the next one restarts the shake instead of pulling against it.
  if (!tween) tween = node->Add<TWEEN>();
  Shake(*tween, animatedObject ? *animatedObject : *node);
}

void HitReciever::ShowParticle(Vec2 pos) {
  if (!myParticle) return;
  myParticle->node->SetWorldPosition(pos);
  myParticle->node->place.z = 0;
  myParticle->Play();
}

Vec2 HitReciever::GetDestinationPos() {
  if (!mySpriteHolder) return node->WorldPosition();
  Placement holder = mySpriteHolder->node->Placed();
  // A holder without a width is measured by its picture. For a size of 100 by 80 the default
  // offsets give (0, 56), which toWorld then takes into the world.
  Vec2 size = holder.extent.x > 0 ? holder.extent : mySpriteHolder->NaturalSize();
  return holder.toWorld * Vec2{destinationXOffset * size.x / 2, destinationYOffset * size.y};
}

void HitReciever::SetSpriteAndTransform(Image* mySpriteHolder_, Node& animated) {
  if (animation) animation->DefineAnimatedObject(animated);
  animatedObject = animated;
  mySpriteHolder = mySpriteHolder_;
}

}  // namespace tumbro
