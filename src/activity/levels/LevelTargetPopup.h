#pragma once
#include <vector>

#include "activity/levels/ActivityPopup.h"
#include "activity/levels/QuestUI.h"

namespace tumbro {

// Before a level: what is to be reached. Confirming it takes a unit of energy.
class LevelTargetPopup final : public ActivityPopup {
 public:
  static Type Describe();

  Ref<Label> Title;
  Ref<Copies> QuestUIList;

 protected:
  void OnDialogEnabled() override;
  void OnConfirmAnimComplete() override;
  void OnCloseAnimComplete() override;
};

// Explains a feature of bricks that the player meets for the first time.
class TutorialActivity final : public ActivityPopup {
 public:
  static Type Describe();

  Ref<Image> picture;
  Ref<Label> text;

  void SetUp(size_t lesson);

 protected:
  bool MayClose() const override { return false; }
  void OnConfirmAnimComplete() override;

 private:
  size_t lesson_ = 0;
};

// The lessons that are still due, one after the other, and then the game.
void ShowTutorialOrEnterGame();

}  // namespace tumbro
