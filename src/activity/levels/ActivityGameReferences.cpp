/*
 * Begins an activity level with its scene and keeps the goal displays in step with the referee.
 * Created starts the level and listens for counted goals; Started then fills the container, where
 * Goal finds displays by index. LetGoalsTakePlace flies large copies of the goals into those
 * displays, and CountGoal sends an icon to one of them whenever something counts.
 */
#include "activity/levels/ActivityGameReferences.h"

#include <algorithm>

#include "activity/levels/ActivityMainGame.h"
#include "activity/levels/ActivityPopups.h"
#include "engine/turn/LevelManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "toolkit/animations/FlyingIcon.h"

namespace tumbro {

Type ActivityGameReferences::Describe() {
  using R = ActivityGameReferences;
  return Described<R>("ActivityGameReferences",
                      {Field("QuestUIContainer", &R::QuestUIContainer), Field("MonsterMouth", &R::MonsterMouth)});
}

void ActivityGameReferences::Created() {
  ActivityMainGame& level = The<ActivityMainGame>();
  The<LevelManager>().ResetScene();
  // Started reads the goals and the config of the level, so it has to have begun by then.
  level.Begin();
  level.goalCounted.Add(*this, [this](size_t goal, Vec2 from) { CountGoal(goal, from); });
}

void ActivityGameReferences::Started() {
  constexpr float each = 128, edges = 52, least = 308, most = 436;  // between the gems and the steps
  const ActivityMainGame& level = The<ActivityMainGame>();
  // Two goals want 52 + 2 * 128 = 308, the least, and three want 436, the most. One goal gets the
  // room of two, and more than three share that of three.
  float wanted = edges + each * float(level.Referee().goals.size());
  QuestUIContainer->node->place.size.x = std::clamp(wanted, least, most);
  ShowGoals(*QuestUIContainer, level.Referee(), GoalNumbers::Remaining);
  if (MonsterMouth) MonsterMouth->SetActive(!level.CurrentLevelConfig().enableOverflow);
  OpenLevelTargetPopup();
}

QuestUI* ActivityGameReferences::Goal(size_t goal) const {
  const auto& displays = QuestUIContainer->node->Children();
  // Null for a goal without a display; CountGoal then shows nothing.
  return goal < displays.size() ? displays[goal]->Get<QuestUI>() : nullptr;
}

void ActivityGameReferences::LetGoalsTakePlace() {
  constexpr float large = 1.9f, between = 200, oneByOne = .08f, grows = .35f, leaves = .95f, flies = .45f;
  Node& stage = The<Templates>().Make("activity/StartingGoals"_template, node->world.Scene());
  Copies& goals = *stage.GetBelow<Copies>();
  ShowGoals(goals, The<ActivityMainGame>().Referee(), GoalNumbers::Targets);
  Tweens& tweens = The<Tweens>();
  const auto& icons = goals.node->Children();
  for (size_t i = 0; i < icons.size(); ++i) {
    Node& icon = *icons[i];
    // Relies on Started having made a display for each goal.
    Node& display = *Goal(i)->node;
    float later = oneByOne * float(i);
    // Centred on the stage: three icons stand at -200, 0 and 200, two at -100 and 100.
    icon.place.position = {between * (float(i) - float(icons.size() - 1) / 2), 0};
    icon.place.scale = {};
    tweens.ScaleTo(icon, {large, large}, grows).Delayed(later).Eased(ease::OutBack);
    // The first has grown by .35 seconds, leaves at .95 and lands at 1.4, when the display gives a
    // punch; each further one is .08 later.
    Fly(icon, {display.WorldPosition(), flies, ease::InQuad, leaves + later, 1}, [&display] {
      The<Tweens>().PunchScale(display, {.2f, .2f}, .3f);
    });
  }
  // Must outlast the last landing, as the icons are on this stage: the eighth lands at 1.96
  // seconds.
  tweens.Wait(stage, 2).OnComplete([&stage] { stage.world.Destroy(stage); });
}

void ActivityGameReferences::CountGoal(size_t goal, Vec2 from) {
  QuestUI* display = Goal(goal);
  if (!display) return;
  // The flight time goes on to the display together with the number that already counts this one.
  float seconds = FlyIcon(from, *display->TargetImage->node, display->TargetImage->sprite);
  display->UpdateUI(The<ActivityMainGame>().Referee().goals[goal].Remaining(), seconds);
}

}  // namespace tumbro
