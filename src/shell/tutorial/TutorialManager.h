#pragma once
#include <string>

#include "platform/scene/Ref.h"

namespace tumbro {

class MoveSuggester;

// Leads a new player through the village's first steps, where there is a village, and the tutorial game. After that the
// hints are generous at first.
class TutorialManager {
 public:
  std::string DetermineNextScene(bool repair);
  void OnTutorialsFinished();

  void InitializeTutorial(MoveSuggester&);
  void AfterSlideBlocks();
  void MoveSuggesterTutorialHandler_OnLevelUp();

 private:
  enum class State { firstTutorial, secondTutorial, normal, Void };
  void SetState(State);
  State Remembered() const;

  Ref<MoveSuggester> moveSuggester;
  State state_ = State::Void;
  int numberOfMovementInFirstTutorial = 0;
};

}  // namespace tumbro
