#pragma once
#include "activity/levels/ActivityPopup.h"
#include "activity/levels/QuestUI.h"

namespace tumbro {

// All goals are reached: they melt into a new piece of the picture.
class SuccessPopup final : public ActivityPopup {
 public:
  static Type Describe();

  Ref<Copies> goals, FlyingIconList;
  Ref<Node> IconFlyTarget;
  Ref<Node> PuzzleRewardAnimation;  // the piece with its fireworks and words

 protected:
  void OnDialogEnabled() override;
  bool MayClose() const override { return false; }
  void OnConfirmAnimComplete() override;

 private:
  void LetGoalsFly();
};

// The board has overflowed.
class FailPopup final : public ActivityPopup {
 public:
  static Type Describe();

 protected:
  void OnDialogEnabled() override;
  bool MayClose() const override { return false; }
  void OnConfirmAnimComplete() override;
};

}  // namespace tumbro
