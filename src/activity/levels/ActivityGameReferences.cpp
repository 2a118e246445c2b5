#include "activity/levels/ActivityGameReferences.h"

#include <algorithm>

#include "activity/levels/ActivityMainGame.h"
#include "activity/levels/ActivityPopups.h"
#include "engine/state/GameStake.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/Main.h"
#include "platform/base/Services.h"
#include "progression/quests/FlyingIcon.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

Type ActivityGameReferences::Describe() {
  using R = ActivityGameReferences;
  return Described<R>("ActivityGameReferences",
                      {Field("QuestUIContainer", &R::QuestUIContainer), Field("MonsterMouth", &R::MonsterMouth)});
}

void ActivityGameReferences::Created() {
  ActivityMainGame& level = The<ActivityMainGame>();
  The<LevelManager>().ResetScene();
  level.Begin();
  level.goalCounted.Add(*this, [this](size_t goal, Vec2 from) { CountGoal(goal, from); });
}

void ActivityGameReferences::Started() {
  constexpr float each = 128, edges = 52, least = 308, most = 436;  // between the gems and the steps
  const ActivityMainGame& level = The<ActivityMainGame>();
  float wanted = edges + each * float(level.Referee().goals.size());
  QuestUIContainer->node->place.size.x = std::clamp(wanted, least, most);
  ShowGoals(*QuestUIContainer, level.Referee(), GoalNumbers::Remaining);
  if (MonsterMouth) MonsterMouth->SetActive(!level.CurrentLevelConfig().enableOverflow);
  OpenLevelTargetPopup();
}

void ActivityGameReferences::Quitting() {
  auto* main = SingletonManager::Get<Main>();
  if (main && The<GameStake>().LevelRuns()) main->FinishTurn();  // it may still win the level
}

QuestUI* ActivityGameReferences::Goal(size_t goal) const {
  const auto& displays = QuestUIContainer->node->Children();
  return goal < displays.size() ? displays[goal]->Get<QuestUI>() : nullptr;
}

void ActivityGameReferences::CountGoal(size_t goal, Vec2 from) {
  QuestUI* display = Goal(goal);
  if (!display) return;
  float seconds = FlyIcon(from, *display->TargetImage->node, display->TargetImage->sprite);
  display->UpdateUI(The<ActivityMainGame>().Referee().goals[goal].Remaining(), seconds);
}

}  // namespace tumbro
