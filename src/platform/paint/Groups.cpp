#include "platform/paint/Groups.h"

#include "platform/scene/Look.h"

namespace tumbro {

Type FadeGroup::Describe() {
  return Described<FadeGroup>("FadeGroup",
                              {Field("alpha", &FadeGroup::alpha), Field("touchable", &FadeGroup::touchable),
                               Field("blocksTouches", &FadeGroup::blocksTouches)});
}

void FadeGroup::Inherit(Look& look) {
  look.tint.a *= alpha;
  look.touchable = look.touchable && touchable;
  look.blocksTouches = look.blocksTouches && blocksTouches;
}

Type ClipBox::Describe() {
  return Described<ClipBox>("ClipBox", {Field("margin", &ClipBox::margin)});
}

void ClipBox::Inherit(Look& look) {
  Box local = look.LocalBox();
  const Matrix& toWorld = look.placement.toWorld;
  Vec2 a = toWorld * Vec2{local.left - margin, local.bottom - margin};
  Vec2 b = toWorld * Vec2{local.right + margin, local.top + margin};
  Box world{std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.x, b.x), std::max(a.y, b.y)};
  look.clip = look.clip.Intersection(world);
}

Type SortingGroup::Describe() {
  return Described<SortingGroup>("SortingGroup",
                                 {Field("layer", &SortingGroup::layer), Field("canvas", &SortingGroup::canvas)});
}

void SortingGroup::Inherit(Look& look) {
  look.layer += layer;
  look.canvas += canvas;
}

}  // namespace tumbro
