/*
 * Centres the node's anchors in its parent each frame, and sizes or scales it by the parent's
 * extent.
 */
#include "platform/widgets/KeepShape.h"

#include <algorithm>

#include "platform/scene/Node.h"

namespace tumbro {

Type KeepShape::Describe() {
  return Described<KeepShape>("KeepShape", {Field("shape", &KeepShape::shape), Field("cover", &KeepShape::cover),
                                            Field("zoom", &KeepShape::zoom)});
}

void KeepShape::Fit() {
  if (!node->Parent() || shape.x <= 0 || shape.y <= 0) return;
  Vec2 room = node->Parent()->Extent();
  Vec2 scale{room.x / shape.x, room.y / shape.y};
  // A shape of 1080 x 1920 in 1080 x 2400 gives 1 and 1.25: covering takes 1.25 and becomes 1350 x
  // 2400.
  float factor = cover ? std::max(scale.x, scale.y) : std::min(scale.x, scale.y);
  node->place.anchorMin = node->place.anchorMax = {.5f, .5f};
  node->place.size = zoom ? shape : shape * factor;
  if (zoom) node->place.scale = Vec2{1, 1} * factor;
}

}  // namespace tumbro
