#pragma once
#include "activity/levels/QuestUI.h"

namespace tumbro {

// The scene of activity levels: begins the level, and lets what is cleared fly to the goals that it counts for.
class ActivityGameReferences final : public Component {
 public:
  static Type Describe();

  Ref<Copies> QuestUIContainer;
  Ref<Node> MonsterMouth;  // hidden where the board can't overflow

  QuestUI* Goal(size_t) const;
  void LetGoalsTakePlace();  // while the word that starts the game is on its way

  void Created() override;
  void Started() override;

 private:
  void CountGoal(size_t goal, Vec2 from);
};

}  // namespace tumbro
