// Begins, restores and resets games, and takes them through the levels and the first tutorial.
#pragma once

namespace tumbro {

class LevelManager {
 public:
  // The game scene starts, in this order
  void LoadScene();
  bool LoadSavedGame();  // false: there is none that could go on
  void LoadLevel(bool resumed);

  void ShowLevelUps();
  // Whoever leaves a game calls this and loads another scene. The board stays still until then.
  void ResetScene();

  // The first game's tutorial
  void StartTutorialAnimation();
  void DestroyTutorialAnimation();
  void ShowTutorialThirdStep();
  void EndTutorialLogically();

 private:
  void GoOnWithSavedGame();
};

}  // namespace tumbro
