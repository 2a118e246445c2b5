#include "toolkit/screens/IconAndWords.h"

#include <algorithm>

#include "platform/paint/Mirroring.h"
#include "platform/widgets/Layout.h"

namespace tumbro {

static void PutAt(Node& child, float x) {
  Place& place = child.place;
  place.position.x = x - ((place.anchorMin.x + place.anchorMax.x) / 2 - .5f) * child.Parent()->Extent().x;
}

Type IconAndWords::Describe() {
  return Described<IconAndWords>(
      "IconAndWords",
      {Field("icon", &IconAndWords::icon), Field("words", &IconAndWords::words), Field("gap", &IconAndWords::gap)});
}

void IconAndWords::LateUpdate() {
  float side = Mirroring::Sign(*node), breadth = 0;
  float picture = Layout::SizeOf(*icon).x * icon->place.scale.x;
  for (auto& line : words) {
    if (line->node->Active()) breadth = std::max(breadth, line->Layout().size.x);
  }
  float half = (picture + gap + breadth) / 2;
  PutAt(*icon, side * (picture / 2 - half));
  for (auto& line : words) PutAt(*line->node, side * (half - breadth / 2));
}

}  // namespace tumbro
