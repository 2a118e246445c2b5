/*
 * Shows the goals and the steps that are left. ShowGoals sets up one QuestUI for each of the
 * referee's goals, and later UpdateUI calls lower its number until the mark replaces it. StepUI
 * instead listens to the main game's stepsChanged and reads the count from the referee.
 */
#include "activity/levels/QuestUI.h"

#include <algorithm>

#include "activity/levels/ActivityMainGame.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

Type QuestUI::Describe() {
  using Q = QuestUI;
  return Described<Q>("QuestUI", {Field("TargetImage", &Q::TargetImage), Field("RemainingTarget", &Q::RemainingTarget),
                                  Field("CompleteMark", &Q::CompleteMark)});
}

void QuestUI::SetupUI(const std::string& icon, int32_t number) {
  // A delayed refresh from an earlier use would otherwise still fire on the new goal.
  CancelAllCalls();
  TargetImage->sprite = icon;
  RealRemainingTargetNum = number;
  _isCompleted = false;
  Refresh();
}

void QuestUI::UpdateUI(int32_t remaining, float delay) {
  if (_isCompleted) return;
  // The state changes at once and only the picture waits. With 3 and then 2 reported while icons
  // are in flight, the first refresh already shows 2.
  RealRemainingTargetNum = remaining;
  _isCompleted = remaining <= 0;
  if (delay <= 0) return Refresh();
  After(delay, [this] {
    Refresh();
    The<Tweens>().PunchScale(*node, {.2f, .2f}, .3f);
  });
}

void QuestUI::Refresh() {
  RemainingTarget->SetText(ShownNumber(RealRemainingTargetNum));
  RemainingTarget->node->SetActive(!_isCompleted);
  CompleteMark->SetActive(_isCompleted);
}

void ShowGoals(Copies& displays, const LevelReferee& referee, GoalNumbers numbers) {
  displays.Show(referee.goals.size(), [&](Node& copy, size_t i) {
    const LevelGoal& goal = referee.goals[i];
    const QuestTarget& target = goal.target;
    auto& display = *copy.Get<QuestUI>();
    display.SetupUI(The<SkinManager>().GetTargetSprite(target.featureId, target.skinId, target.colorId), target.target);
    // A delay of 0 refreshes immediately, so a goal already reached opens with its mark.
    if (numbers == GoalNumbers::Remaining) display.UpdateUI(goal.Remaining(), 0);
  });
}

Type StepUI::Describe() {
  return Described<StepUI>("StepUI", {Field("StepText", &StepUI::StepText)});
}

void StepUI::BecameEnabled() {
  The<ActivityMainGame>().stepsChanged.Add(*this, [this] { UpdateUI(); });
  // The raw count is kept for the next comparison; the text alone is held at 0 or above.
  StepText->SetText(ShownNumber(std::max(0, shown_ = The<ActivityMainGame>().Referee().stepNumberCurrent)));
}

// Every move presses the foot. The last steps make it tremble.
void StepUI::UpdateUI() {
  constexpr int32_t few = 5;
  constexpr Colour plain{1, 1, 1, 1}, warning{1, .878f, .478f, 1};
  int32_t left = The<ActivityMainGame>().Referee().stepNumberCurrent;
  StepText->SetText(ShownNumber(std::max(0, left)));
  StepText->colour = left <= few ? warning : plain;
  Tweens& tweens = The<Tweens>();
  // A count that hasn't fallen swells the display and returns here: going from 0 to 5 doesn't
  // shake, although 5 is within the warning range.
  if (left >= std::exchange(shown_, left)) return void(tweens.PunchScale(*node, {.3f, .3f}, .5f));
  tweens.PunchScale(*node, {-.1f, -.1f}, .16f);
  if (left <= few) tweens.ShakeRotation(*node, 8, .4f);
}

}  // namespace tumbro
