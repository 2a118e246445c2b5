// Leads new players, and sets how eagerly moves are hinted.
#pragma once
#include <string>

namespace tumbro {

class MoveSuggester;

class TutorialManager {
 public:
  virtual ~TutorialManager() = default;

  // The scene where the tutorial goes on: "Tribe", "LevelCommonScene", or none when it is over. `repair` brings back a
  // stage that was left in the middle.
  virtual std::string DetermineNextScene(bool /*repair*/) { return {}; }

  // The tutorial's end
  virtual void OnTutorialsFinished() {}

  // The hints' own tutorial
  virtual void InitializeTutorial(MoveSuggester&) {}
  virtual void AfterSlideBlocks() {}
  virtual void MoveSuggesterTutorialHandler_OnLevelUp() {}
};

}  // namespace tumbro
