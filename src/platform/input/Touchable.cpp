/*
 * Decides whether a world point falls on a node, by its colliders if it has any and else by its
 * box widened by `reach`, and tells Pointers when a plain floor comes or goes.
 */
#include "platform/input/Touchable.h"

#include "platform/base/Services.h"
#include "platform/input/Colliders.h"
#include "platform/paint/Image.h"

namespace tumbro {

Type Touchable::Describe() {
  return Described<Touchable>("Touchable",
                              {Field("interactable", &Touchable::interactable), Field("reach", &Touchable::reach)});
}

bool Touchable::Covers(Vec2 world, const Look& look) const {
  bool shaped = false;
  for (auto& component : node->Components()) {
    auto* collider = dynamic_cast<Collider*>(component.get());
    if (!collider) continue;
    // A collider counts even while it isn't running, so a node whose colliders are all off is
    // covered nowhere instead of falling back to its box.
    shaped = true;
    if (collider->Running() && collider->Contains(world)) return true;
  }
  if (shaped) return false;
  const Matrix& toWorld = look.placement.toWorld;
  if (toWorld.a * toWorld.d == toWorld.b * toWorld.c) return false;  // scaled to nothing
  Box box = look.LocalBox();
  if (auto* image = node->Get<Image>(); image && look.placement.extent == Vec2{}) {
    box = Node::LocalBox(image->NaturalSize(), look.pivot);
  }
  // Tested before `reach` widens it, so an empty box stays untouchable whatever the reach.
  if (box.Width() <= 0 || box.Height() <= 0) return false;
  return Box{box.left - reach, box.bottom - reach, box.right + reach, box.top + reach}.Contains(toWorld.Inverse() *
                                                                                                world);
}

void Touchable::BecameEnabled() {
  if (IsFloor()) The<Pointers>().SomethingCame();
}

void Touchable::BecameDisabled() {
  // Without the Has check this could ask for a service that isn't there.
  if (IsFloor() && Services::Current().Has<Pointers>()) The<Pointers>().SomethingWent();
}

bool Touchable::CoversNow(Vec2 world) const {
  Look look;
  look.placement = node->Placed();
  look.pivot = node->place.pivot;
  return Covers(world, look);
}

}  // namespace tumbro
