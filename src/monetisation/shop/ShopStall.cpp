/*
 * Fits the counter and the monster to the list's present height, anew in LateUpdate.
 */
#include "monetisation/shop/ShopStall.h"

#include <algorithm>

namespace tumbro {

Type ShopStall::Describe() {
  using S = ShopStall;
  return Described<S>("ShopStall",
                      {Field("list", &S::list), Field("counter", &S::counter), Field("monster", &S::monster)});
}

void ShopStall::LateUpdate() {
  constexpr float rim = 52, belowScreen = 160;
  constexpr float roof = 313, monsterHeight = 768, hidden = 60, least = .72f, most = 1.25f;
  float top = list->place.size.y + rim;
  counter->place.size.y = top + belowScreen;
  float room = node->Extent().y - roof - top;
  // With an extent of 1600 and a list of 500, top is 552 and room 735, so the scale is 795 / 768,
  // about 1.04. A list of 1000 would give 0.38 and is held at 0.72.
  float scale = std::clamp((room + hidden) / monsterHeight, least, most);
  monster->place.scale = Vec2{1, 1} * scale;
  monster->place.position.y = -roof - std::max(monsterHeight * scale, room + hidden);
}

}  // namespace tumbro
