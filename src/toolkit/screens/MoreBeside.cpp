/*
 * Fades its group in while enough content lies hidden on the chosen side of the view, and out
 * otherwise.
 */
#include "toolkit/screens/MoreBeside.h"

#include <algorithm>

#include "platform/scene/World.h"

namespace tumbro {

Type MoreBeside::Describe() {
  return Described<MoreBeside>("MoreBeside", {Field("view", &MoreBeside::view), Field("left", &MoreBeside::left)});
}

void MoreBeside::LateUpdate() {
  constexpr float speed = 6, worthwhile = 40;
  float beyond = view->content->Extent().x - view->node->Extent().x, at = view->Position().x;
  // Content 1000 in a view of 600 at .95 hides 380 on the left but 20 on the right, too little for
  // a sign there.
  bool more = beyond > 0 && beyond * (left ? at : 1 - at) > worthwhile;
  float step = speed * node->world.clock.realDelta;
  float& alpha = node->Get<FadeGroup>()->alpha;
  alpha = std::clamp(alpha + (more ? step : -step), 0.f, 1.f);
}

}  // namespace tumbro
