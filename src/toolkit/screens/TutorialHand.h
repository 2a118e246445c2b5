#pragma once
#include <string>

#include "platform/paint/Image.h"
#include "toolkit/motion/TWEEN.h"

namespace tumbro {

// A hand that shows where to tap: glides there, then taps on and on.
class TutorialHand final : public Component {
 public:
  static Type Describe();

  std::string clicked = "icons/hand";
  std::string unClicked = "icons/hand";
  Ref<Node> StartPos, endPos;  // without them it taps where it is
  float moveDuration = .5f;
  float durationInClicked = .4f;    // until it presses
  float durationInUnclicked = .3f;  // until it lets go
  Ref<Node> radarEffect;            // begins anew with each press

  void Started() override;  // hidden
  void BecameEnabled() override;
  void SetMovement();  // as soon as it can be seen

 private:
  void Release();
  void Press();

  bool moves_ = false;
  Ref<Image> myImage;
  Ref<TWEEN> tween;
};

}  // namespace tumbro
