#pragma once
#include "platform/scene/Ref.h"
#include "seams/TutorialManager.h"

namespace tumbro {

// Leads a new player through the village's first steps, where there is a village, and the tutorial game. After that the
// hints are generous at first.
class FirstTutorial final : public TutorialManager {
 public:
  std::string DetermineNextScene(bool repair) override;
  void OnTutorialsFinished() override;

  void InitializeTutorial(MoveSuggester&) override;
  void AfterSlideBlocks() override;
  void MoveSuggesterTutorialHandler_OnLevelUp() override;

 private:
  enum class State { firstTutorial, secondTutorial, normal, Void };
  void SetState(State);
  State Remembered() const;

  Ref<MoveSuggester> moveSuggester;
  State state_ = State::Void;
  int numberOfMovementInFirstTutorial = 0;
};

}  // namespace tumbro
