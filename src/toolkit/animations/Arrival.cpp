/*
 * Scales a node's look from nothing to full size within .22 seconds, by the world's real time.
 */
#include "toolkit/animations/Arrival.h"

#include <algorithm>

#include "platform/motion/Ease.h"
#include "platform/scene/Look.h"

namespace tumbro {

Type Arrival::Describe() {
  return Described<Arrival>("Arrival", {Field("delay", &Arrival::delay), Field("stagger", &Arrival::stagger)});
}

void Arrival::BecameEnabled() {
  // With a delay of .1 and a stagger of .05, the third sibling starts after .2 seconds. Skip must
  // come after this, which sets the beginning anew.
  begin_ = node->world.clock.realTime + delay + stagger * float(node->SiblingIndex());
}

void Arrival::Inherit(Look& look) {
  constexpr double duration = .22;
  double share = (node->world.clock.realTime - begin_) / duration;
  if (share >= 1) return;
  // Before its beginning the share is negative; held at 0, the node stays invisible.
  float scale = ease::OutBack(std::max(0.f, float(share)));
  look.placement.toWorld = look.placement.toWorld * Matrix{scale, 0, 0, scale, 0, 0};
}

}  // namespace tumbro
