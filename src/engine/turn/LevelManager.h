// Begins, restores and resets games, and takes them through the levels and the first tutorial.
#pragma once
#include <string>

#include "engine/levels/SpecialLevels.h"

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

  // For games with a goal of their own.
  ChLevelItem GetChLevelItemToLoad(int chLevelNo) const;
  // Tells in the log what each level's bricks weigh together, and gives that text.
  std::string TestLevelDataIntegrity() const;

  // The first game's tutorial
  void StartTutorialAnimation();
  void DestroyTutorialAnimation();
  void ShowTutorialThirdStep();
  void EndTutorialLogically();

 private:
  void GoOnWithSavedGame();
};

}  // namespace tumbro
