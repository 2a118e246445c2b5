/*
 * Rewrites one axis of a node's place and leaves the other alone.
 */
#include "platform/widgets/Insets.h"

namespace tumbro {

void SetInset(Node& node, Side side, float inset, float length) {
  bool across = side == Side::Left || side == Side::Right;
  bool far = side == Side::Right || side == Side::Top;
  float Vec2::*axis = across ? &Vec2::x : &Vec2::y;
  Place& place = node.place;
  place.anchorMin.*axis = place.anchorMax.*axis = far ? 1 : 0;
  place.size.*axis = length;
  // The position is the pivot's: at the right, inset 10, length 100 and pivot .5 give -10 - 50 =
  // -60.
  place.position.*axis = far ? -inset - length * (1 - place.pivot.*axis) : inset + length * (place.pivot.*axis);
}

void SetWidth(Node& node, float width) {
  // Only the difference, as anchors may add to the extent.
  node.place.size.x += width - node.Extent().x;
}

void SetHeight(Node& node, float height) {
  node.place.size.y += height - node.Extent().y;
}

}  // namespace tumbro
