// What is left to do, on the wooden board over the monster and in the popups.
#pragma once
#include "activity/levels/LevelReferee.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "toolkit/screens/Copies.h"

namespace tumbro {

class QuestUI final : public Component {
 public:
  static Type Describe();

  Ref<Image> TargetImage;
  Ref<Label> RemainingTarget;
  Ref<Node> CompleteMark;

  void SetupUI(const std::string& icon, int32_t number);
  // After `delay` seconds, which the brick's icon takes to arrive, it shows what is left by then. Done stays done.
  void UpdateUI(int32_t remaining, float delay);

 private:
  void Refresh();

  int32_t RealRemainingTargetNum = 0;
  bool _isCompleted = false;
};

// A display for each goal.
enum class GoalNumbers { Targets, Remaining };
void ShowGoals(Copies&, const LevelReferee&, GoalNumbers);

class StepUI final : public Component {
 public:
  static Type Describe();

  Ref<Label> StepText;

  void BecameEnabled() override;

 private:
  void UpdateUI();
  int32_t shown_ = 0;
};

}  // namespace tumbro
