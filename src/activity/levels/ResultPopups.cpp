/*
 * Runs the two popups that end a level. SuccessPopup shows the goals, lets copies of their icons
 * fly to one point and then reveals the piece, while FailPopup plays its sound and reports the end
 * as it opens. Confirming either one leads home.
 */
#include "activity/levels/ResultPopups.h"

#include "activity/levels/ActivityGameReferences.h"
#include "activity/levels/ActivityMainGame.h"
#include "analytics/DORevora.h"
#include "engine/state/GameData.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type SuccessPopup::Describe() {
  using P = SuccessPopup;
  return Described<P>(
      "SuccessPopup",
      {Field("goals", &P::goals), Field("FlyingIconList", &P::FlyingIconList),
       Field("IconFlyTarget", &P::IconFlyTarget), Field("PuzzleRewardAnimation", &P::PuzzleRewardAnimation)},
      {}, TypeOf<ActivityPopup>());
}

void SuccessPopup::OnDialogEnabled() {
  constexpr float untilThePieceComes = 1.25f;
  ActivityPopup::OnDialogEnabled();
  The<SoundTrigger>().PlayQuestPanel_QuestAchieved();
  // Hidden first, so that the piece stays out of sight until the timer below shows it.
  PuzzleRewardAnimation->SetActive(false);
  ShowGoals(*goals, The<ActivityMainGame>().Referee(), GoalNumbers::Remaining);
  // Handed over as the action for the end of the start animation; the reveal below runs on its own
  // timer.
  SetOnStartEndAction([this] { LetGoalsFly(); });
  After(untilThePieceComes, [this] {
    PuzzleRewardAnimation->SetActive(true);
    The<SoundTrigger>().PlayRewardScaleUp();
  });
}

void SuccessPopup::LetGoalsFly() {
  constexpr float seconds = .95f;
  auto* scene = node->world.FindComponent<ActivityGameReferences>();
  // Without the level's scene there are no places to fly from; the popup carries on without the
  // flight.
  if (!scene) return;
  FlyingIconList->Show(The<ActivityMainGame>().Referee().goals.size(), [&](Node& icon, size_t i) {
    // Sprite and starting point come from the scene's display with the same index, so both must
    // follow the referee's order of goals.
    const Image& goal = *scene->Goal(i)->TargetImage;
    icon.Get<Image>()->sprite = goal.sprite;
    icon.SetWorldPosition(goal.node->WorldPosition());
    The<Tweens>().MoveToWorld(icon, IconFlyTarget->WorldPosition(), seconds);
    // The fade waits out the flight: it starts at 0.95 seconds, on arrival, and takes another 0.1.
    The<Tweens>().FadeTo(icon, 0, .1f).Delayed(seconds);
  });
}

void SuccessPopup::OnConfirmAnimComplete() {
  The<GameData>().activity.activityMainGameSuccess = false;
  The<GUIEventListener>().GoHome();
}

Type FailPopup::Describe() {
  return Described<FailPopup>("FailPopup", {}, {}, TypeOf<ActivityPopup>());
}

void FailPopup::OnDialogEnabled() {
  ActivityPopup::OnDialogEnabled();
  The<SoundTrigger>().PlayRevivalFail();
  The<DORevora>().LogActivityLevelEnd(0, The<ActivityMainGame>().Referee().stepNumberCurrent);
}

void FailPopup::OnConfirmAnimComplete() {
  The<GUIEventListener>().GoHome();
}

}  // namespace tumbro
