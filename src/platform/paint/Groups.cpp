/*
 * Folds each group's settings into the Look it is given, so that nested groups add up: opacities
 * multiply, clips intersect, layers and canvases sum.
 */
#include "platform/paint/Groups.h"

#include "platform/base/Bounds.h"
#include "platform/scene/Look.h"

namespace tumbro {

Type FadeGroup::Describe() {
  return Described<FadeGroup>("FadeGroup",
                              {Field("alpha", &FadeGroup::alpha), Field("touchable", &FadeGroup::touchable),
                               Field("blocksTouches", &FadeGroup::blocksTouches)});
}

void FadeGroup::Inherit(Look& look) {
  look.tint.a *= alpha;
  look.blocksTouches = look.blocksTouches && blocksTouches;
}

Type ClipBox::Describe() {
  return Described<ClipBox>("ClipBox", {Field("margin", &ClipBox::margin)});
}

void ClipBox::Inherit(Look& look) {
  Box local = look.LocalBox();
  Box wider{local.left - margin, local.bottom - margin, local.right + margin, local.top + margin};
  // Under a turned node this is the upright box around the turned one, so corners outside the
  // node's own box still show.
  look.clip = look.clip.Intersection(Bounds(look.placement.toWorld, wider));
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
