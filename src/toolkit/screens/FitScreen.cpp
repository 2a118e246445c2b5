#include "toolkit/screens/FitScreen.h"

#include "platform/paint/Canvas.h"
#include "platform/widgets/Layout.h"

namespace tumbro {

Type FitScreen::Describe() {
  return Described<FitScreen>("FitScreen",
                              {Field("content", &FitScreen::content), Field("others", &FitScreen::others)});
}

void FitScreen::Update() {
  auto* canvas = node->GetInParents<Canvas>();
  if (!canvas || !content) return;
  Layout::ArrangeOn(*content);
  constexpr float less = 100;  // a list that goes on ends within a row, so that one sees it
  float whole = content->place.size.y, room = canvas->node->Extent().y - others;
  node->place.size.y = whole > room ? room - less : whole;
}

}  // namespace tumbro
