// Buttons that give way under the finger and spring back.
#pragma once
#include <functional>
#include <vector>

#include "platform/input/Touchable.h"
#include "toolkit/animations/BaseAnimation.h"

namespace tumbro {

class OnClicked_ScaleAnimation final : public BaseAnimation {
 public:
  static Type Describe();

  float effect = .8f;
  float timeToDecreaseTheScale = .15f;
  float timeToIncreaseTheScale = .35f;
  float ScaleUpTuner = .5f;

  void ShowAnimation() override { part1_OnClickAnimation(false); }          // down and back
  void part1_OnClickAnimation(bool independent, float FixedDuration = -1);  // independent: stays down
  void part2_OnClickAnimation();                                            // lets a press that runs end quickly first

 private:
  TWEEN& Tween();
};

// Pressed, then released on it (a click) or left.
class Button_Click_3Level final : public Touchable {
 public:
  static Type Describe();

  std::vector<Action> OnClick;
  std::vector<Action> OnDraggedChanged;
  std::vector<std::function<void()>> clicked;
  Ref<OnClicked_ScaleAnimation> myScaleAnimation;

  bool IsDragged() const { return isDragged; }

  void Pressed(const Pointer&) override;
  void Dragged(const Pointer&) override;
  void Released(const Pointer&, bool inside) override;
  void Cancelled(const Pointer&) override { Leave(); }

 private:
  void SetDragged(bool);
  void Leave();
  bool isDragged = false;
};

}  // namespace tumbro
