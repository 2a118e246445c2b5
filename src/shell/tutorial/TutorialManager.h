#pragma once
#include <cstdint>
#include <string>

#include "platform/base/Event.h"

namespace tumbro {

class MoveSuggester;

// Leads a new player through the village's first steps, where there is a village, and the tutorial game. After that the
// hints are generous at first.
class TutorialManager {
 public:
  static constexpr int notStarted = -1, StartOfGameSceneTutorial = 6, finished = 7;  // 0 to 5 are steps in the village

  Event<int> CheckForTutorial;  // a stage of the present scene has come

  std::string DetermineNextScene(bool repair);
  void GoToNextLevel();
  void SkipVillage();
  bool LeadsThroughVillage() const;  // nothing answers there but the step's target
  void PlayGame();                   // the tutorial game, also for who knows it
  void SetShamo(int32_t red);        // lent for the first building; what is left of it is taken back
  bool LendsShamo() const;           // the first building will take it all, whatever it costs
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
