#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

// Lies over everything while something long is awaited, and tells how far it is.
class ShamanAppLoader final : public Component {
 public:
  static Type Describe();

  Ref<Slider> slider;
  Ref<Label> sliderText;

  void SetProgressPercent(float percent);
  void Close();
};

}  // namespace tumbro
