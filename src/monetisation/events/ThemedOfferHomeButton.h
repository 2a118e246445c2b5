/*
 * A component with a countdown and a picture for the running themed event, whose click opens the
 * panel.
 */
#pragma once
#include "platform/paint/Image.h"
#include "toolkit/screens/Countdown.h"

namespace tumbro {

class ThemedOfferHomeButton final : public Component {
 public:
  static Type Describe();

  Ref<Countdown> eventRemainingTime;
  Ref<Image> picture;

  void OnClick();

  void Created() override;
};

}  // namespace tumbro
