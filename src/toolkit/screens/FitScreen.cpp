/*
 * Moves the node's height towards that of its content, limited by what the canvas leaves free.
 * Enabling goes the whole way at once; later frames do so too, unless it glides.
 */
#include "toolkit/screens/FitScreen.h"

#include <algorithm>

#include "platform/paint/Canvas.h"
#include "platform/scene/World.h"
#include "platform/widgets/Layout.h"

namespace tumbro {

Type FitScreen::Describe() {
  return Described<FitScreen>("FitScreen", {Field("content", &FitScreen::content), Field("others", &FitScreen::others),
                                            Field("glides", &FitScreen::glides)});
}

void FitScreen::Update() {
  constexpr float speed = 12;
  // Without the limit of 1, a frame longer than 1/12 s would overshoot the height.
  Fit(glides ? std::min(1.f, speed * node->world.clock.realDelta) : 1);
}

void FitScreen::Fit(float share) {
  auto* canvas = node->GetInParents<Canvas>();
  if (!canvas || !content) return;
  Layout::ArrangeOn(*content);
  constexpr float less = 100;  // a list that goes on ends within a row, so that one sees it
  // With a room of 1000, a content of 950 gets 950, but one of 1200 gets 900.
  float whole = content->place.size.y, room = canvas->node->Extent().y - others;
  float wanted = whole > room ? room - less : whole;
  node->place.size.y += (wanted - node->place.size.y) * share;
}

}  // namespace tumbro
