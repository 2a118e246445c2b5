#include "platform/widgets/KeepShape.h"

#include <algorithm>

#include "platform/scene/Node.h"

namespace tumbro {

Type KeepShape::Describe() {
  return Described<KeepShape>("KeepShape", {Field("shape", &KeepShape::shape), Field("cover", &KeepShape::cover)});
}

void KeepShape::Fit() {
  if (!node->Parent() || shape.x <= 0 || shape.y <= 0) return;
  Vec2 room = node->Parent()->Extent();
  Vec2 scale{room.x / shape.x, room.y / shape.y};
  node->place.anchorMin = node->place.anchorMax = {.5f, .5f};
  node->place.size = shape * (cover ? std::max(scale.x, scale.y) : std::min(scale.x, scale.y));
}

}  // namespace tumbro
