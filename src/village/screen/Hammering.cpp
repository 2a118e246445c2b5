/*
 * A hammer grows out of nothing, makes seven strokes and shrinks away again. Each stroke starts
 * the next one when its tween completes, so `Started` calls `Strike` once and it keeps itself
 * going.
 */
#include "village/screen/Hammering.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Node.h"

namespace tumbro {

Type Hammering::Describe() {
  return Described<Hammering>("Hammering",
                              {Field("after", &Hammering::after), Field("splinters", &Hammering::splinters)});
}

void Hammering::Started() {
  constexpr float appears = .2f;
  Vec2 size = std::exchange(node->place.scale, Vec2());
  The<Tweens>().ScaleTo(*node, size, appears).Delayed(after).Eased(ease::OutBack);
  After(after + appears, [this] { Strike(); });
}

void Hammering::Strike() {
  constexpr float back = .24f, down = .09f, drawn = -24, struck = 52;
  constexpr int enough = 7;
  Tweens& tweens = The<Tweens>();
  // The eighth call shrinks it instead, after seven strokes of .33 seconds, about 2.3 in all.
  if (++strokes_ > enough) return void(tweens.ScaleTo(*node, {}, back).Eased(ease::InBack));
  tweens.RotateTo(*node, drawn, back).Eased(ease::OutQuad);
  tweens.RotateTo(*node, struck, down).Delayed(back).Eased(ease::InQuad).OnComplete([this] {
    if (splinters) splinters->Play();
    Strike();
  });
}

}  // namespace tumbro
