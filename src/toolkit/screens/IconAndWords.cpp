/*
 * Places an icon and its words anew in each late update, as one group around the middle of their
 * parent. Widths are measured first, then both positions follow from half the total; the sign of
 * the reading direction mirrors them.
 */
#include "toolkit/screens/IconAndWords.h"

#include <algorithm>

#include "platform/paint/Image.h"
#include "platform/paint/Mirroring.h"
#include "platform/widgets/Layout.h"

namespace tumbro {

static void PutAt(Node& child, float x) {
  Place& place = child.place;
  // x counts from the parent's middle, position from the anchors. With both anchors at 0 and a
  // parent 400 wide, 200 is added.
  place.position.x = x - ((place.anchorMin.x + place.anchorMax.x) / 2 - .5f) * child.Parent()->Extent().x;
}

// What a picture leaves free at the side where the two begin, as a share of its width.
static float FreeBefore(const Node& icon, float side) {
  auto* image = icon.GetBelow<Image>(true);
  if (!image) return 0;
  const Sprite& picture = image->Picture();
  return (side > 0 ? picture.trim.left : picture.size.x - picture.trim.right) / picture.size.x;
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
    // Hidden lines don't widen the group, though they are placed with the others below.
    if (line->node->Active()) breadth = std::max(breadth, line->Layout().size.x);
  }
  // Picture 60, gap 22 and words 118 give half = 100: the icon's middle goes to -70, that of the
  // words to 41.
  float half = (picture + gap + breadth) / 2;
  // Centres what is visible: if a tenth of those 60 is empty, both move 3 towards the beginning.
  float back = picture * FreeBefore(*icon, side) / 2;
  PutAt(*icon, side * (picture / 2 - half - back));
  for (auto& line : words) PutAt(*line->node, side * (half - breadth / 2 - back));
}

}  // namespace tumbro
