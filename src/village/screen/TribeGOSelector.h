#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Shows one of several things at a time, the last one first, with buttons that lead through them.
class TribeGOSelector final : public Component {
 public:
  static Type Describe();

  Ref<Node> go;                     // they lie below this
  Ref<Node> nextBtn, previousBtn;   // as long as there is one
  Ref<FadeGroup> navigationButton;  // around both: gone again soon after `ShowButtons`

  void GoToNext() { SetCurrent(current + 1); }
  void GoToPrevious() { SetCurrent(current - 1); }
  void ShowButtons();

  void Started() override;

 private:
  void SetCurrent(int);
  void ChangeAppearanceOfButtons(float alpha);

  int current = 0;
};

}  // namespace tumbro
