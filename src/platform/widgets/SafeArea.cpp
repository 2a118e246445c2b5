/*
 * Ties the node's anchors to the screen's safe area each frame, so that it follows when that
 * changes.
 */
#include "platform/widgets/SafeArea.h"

#include "platform/base/Services.h"
#include "platform/paint/Screen.h"
#include "platform/scene/Node.h"

namespace tumbro {

Type SafeArea::Describe() {
  return Described<SafeArea>("SafeArea", {Field("left", &SafeArea::left), Field("right", &SafeArea::right),
                                          Field("top", &SafeArea::top), Field("bottom", &SafeArea::bottom)});
}

void SafeArea::Fit() {
  const Screen& screen = The<Screen>();
  const Box& safe = screen.safeArea;
  Place& place = node->place;
  // Anchors are fractions: 60 of a width of 1200 gives .05. A side switched off reaches to the
  // edge.
  place.anchorMin = {left ? safe.left / screen.width : 0, bottom ? safe.bottom / screen.height : 0};
  place.anchorMax = {right ? safe.right / screen.width : 1, top ? safe.top / screen.height : 1};
}

}  // namespace tumbro
