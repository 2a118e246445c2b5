/*
 * Turns a newly made tree round for languages read from right to left. TurnInside goes down to the
 * leaves and reports upwards whether something there is read or pressed; a node on a canvas for
 * which that holds has its children's places mirrored. Mirroring twice restores the old place, so
 * Apply must run once for each tree.
 */
#include "platform/paint/Mirroring.h"

#include <utility>
#include <vector>

#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/input/Touchable.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"

namespace tumbro {
namespace {

void Turn(Place& place) {
  place.position.x = -place.position.x;
  place.pivot.x = 1 - place.pivot.x;
  // The ends change roles so that min stays below max: 0.1 to 0.4 becomes 0.6 to 0.9.
  place.anchorMin.x = 1 - std::exchange(place.anchorMax.x, 1 - place.anchorMin.x);
}

void Turn(Image& image) {
  if (image.mode != Image::Mode::Linear) return;
  if (image.from == Side::Left || image.from == Side::Right) {
    image.from = image.from == Side::Left ? Side::Right : Side::Left;
  }
}

bool HoldsACorner(const Place& place) {
  auto isEnd = [](float anchor) { return anchor == 0 || anchor == 1; };
  return place.anchorMin == place.anchorMax && isEnd(place.anchorMin.x) && isEnd(place.anchorMin.y);
}

// True if there is something to read or to press in it, or that points from one thing to the next. What only adorns a
// corner was drawn for that one.
bool TurnInside(Node& node, bool onCanvas) {
  // Nothing inside is visited, yet the node counts as read, so its parent moves it as a whole.
  if (node.Get<KeepSides>()) return true;
  onCanvas = onCanvas || node.Get<Canvas>();
  auto* picture = node.Get<Image>();
  bool points = picture && The<Mirroring>().pictures.contains(picture->sprite);
  if (points && onCanvas) node.place.rotation = -node.place.rotation;
  bool isRead = points || node.Get<Label>() || node.Get<Touchable>();
  std::vector<Node*> turning;
  for (auto& child : node.Children()) {
    bool childIsRead = TurnInside(*child, onCanvas);
    isRead = isRead || childIsRead;
    // An unread child held at a corner stays where it is.
    if (childIsRead || !HoldsACorner(child->place)) turning.push_back(child.get());
  }
  if (!isRead || !onCanvas) return isRead;
  for (Node* child : turning) {
    Turn(child->place);
    if (auto* image = child->Get<Image>()) Turn(*image);
  }
  return true;
}

}  // namespace

bool Mirroring::Concerns(const Node& node) {
  return The<Texts>().RightToLeft() && node.GetInParents<Canvas>() && !node.GetInParents<KeepSides>();
}

void Mirroring::Apply(Node& top) {
  // `top` must already hang below a parent.
  if (!The<Texts>().RightToLeft() || top.Parent()->GetInParents<KeepSides>()) return;
  bool onCanvas = top.Parent()->GetInParents<Canvas>();
  TurnInside(top, onCanvas);
  // TurnInside places only children, so the top's own place is turned here.
  if (onCanvas) Turn(top.place);
}

}  // namespace tumbro
