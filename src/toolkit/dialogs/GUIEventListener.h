// What the buttons of the game screen do.
#pragma once
#include <string_view>

namespace tumbro {

class GUIEventListener {
 public:
  virtual ~GUIEventListener() = default;

  virtual void TutorialEndThirdStep() {}
  virtual void GameMessageImageContinue_Clicked(std::string_view /*messageType*/) {}
  virtual void ShowLeaderBoard() {}
  virtual void PauseGame() {}
  virtual void GoHome() {}  // leaves the game, or its results
};

}  // namespace tumbro
