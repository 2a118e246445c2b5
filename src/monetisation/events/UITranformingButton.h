#pragma once
#include "platform/paint/Groups.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "platform/widgets/Button.h"

namespace tumbro {

// A button that becomes a tick once it has done what it was there for. While it is locked, it only shakes.
class UITranformingButton final : public Component {
 public:
  static Type Describe();

  Ref<FadeGroup> beforeClickRect, afterClickRect;
  Ref<Button> button;
  Ref<Label> text;

  std::function<void()> onClick, disabledClick;

  void SetLocked(bool);
  void Animate();

  void Created() override;

 private:
  void Click();

  bool isLocked_ = true;
  bool done_ = false;
};

}  // namespace tumbro
