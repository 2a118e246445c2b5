#pragma once
#include <vector>

#include "activity/home/PuzzleLevelEntry.h"
#include "platform/paint/Groups.h"
#include "toolkit/screens/PageDots.h"

namespace tumbro {

// The activity theme's page: a strip of pictures. The chosen one's pieces are won and placed from here.
class PuzzleActivityHome final : public Component {
 public:
  static Type Describe();

  Ref<FadeGroup> strip;  // with the arrows: rests while a piece arrives
  Ref<Node> Mover, LeftArrowButton, RightArrowButton;
  Ref<PageDots> DotGroup;
  Ref<Node> PuzzleRewardAnimation, PlayActivityButton, CompletedText;
  Ref<Label> txtLevel;
  Ref<Node> LockMask;  // over the level's button, until the picture before is finished

  void SelectPrevious() { Select(selected_ - 1); }
  void SelectNext() { Select(selected_ + 1); }
  void PlayLevel();
  void PlayPuzzleGame();

  int Selected() const { return selected_; }  // -1: there is no picture
  const Node* FirstPuzzleButton() const;      // null: another picture is chosen, or it still loads

  void Started() override;
  void Update() override;

 private:
  void AddEntries();
  void Select(int);
  void Place(bool gliding);
  void ShowChosen();
  void LetPieceFly();
  bool ChosenIsReady();  // and unlocked

  std::vector<Ref<PuzzleLevelEntry>> PuzzleLevelEntryList;
  int selected_ = -1;
};

}  // namespace tumbro
