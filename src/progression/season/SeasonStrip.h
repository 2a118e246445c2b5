#pragma once
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

// The stage that is being filled: its stars, and the better one of its prizes. Leads to the road.
class SeasonStrip final : public Component {
 public:
  static Type Describe();

  Ref<Image> sign, prize;
  Ref<Label> stage, count;
  Ref<Slider> stars;

  void Open();
  void Created() override;

 private:
  void Show();
};

}  // namespace tumbro
