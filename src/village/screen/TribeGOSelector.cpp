/*
 * Shows one child of `go` at a time and steps through them with two buttons. `SetCurrent` does all
 * the switching and ignores an index out of range, so stepping past either end changes nothing.
 * The buttons start invisible and are shown for a while on demand.
 */
#include "village/screen/TribeGOSelector.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"

namespace tumbro {

Type TribeGOSelector::Describe() {
  using S = TribeGOSelector;
  return Described<S>("TribeGOSelector",
                      {Field("go", &S::go), Field("nextBtn", &S::nextBtn), Field("previousBtn", &S::previousBtn),
                       Field("navigationButton", &S::navigationButton)},
                      {Operation("GoToNext", &S::GoToNext), Operation("GoToPrevious", &S::GoToPrevious),
                       Operation("ShowButtons", &S::ShowButtons)});
}

void TribeGOSelector::Started() {
  ChangeAppearanceOfButtons(0);
  // Without children this is -1, which `SetCurrent` ignores.
  SetCurrent(int(go->Children().size()) - 1);
}

void TribeGOSelector::SetCurrent(int index) {
  int count = int(go->Children().size());
  if (index < 0 || index >= count) return;
  current = index;
  for (auto& each : go->Children()) each->SetActive(each->SiblingIndex() == index);
  nextBtn->SetActive(index + 1 < count);
  previousBtn->SetActive(index > 0);
}

void TribeGOSelector::ShowButtons() {
  constexpr std::string_view hiding = "HideButtons";
  constexpr float fading = .3f;
  // Both a running fade and a planned one are dropped, so each call gives the buttons three full
  // seconds again.
  The<Tweens>().Cancel(*navigationButton);
  CancelCalls(hiding);
  ChangeAppearanceOfButtons(1);
  After(
      3,
      [this] {
        The<Tweens>().ValueTo(*navigationButton, 1, 0, fading, [this](float at) { ChangeAppearanceOfButtons(at); });
      },
      hiding);
}

void TribeGOSelector::ChangeAppearanceOfButtons(float alpha) {
  navigationButton->alpha = alpha;
  // Between the ends touch stays as it was: buttons that fade out still take taps until they are
  // gone.
  if (alpha == 0 || alpha == 1) navigationButton->touchable = alpha == 1;
}

}  // namespace tumbro
