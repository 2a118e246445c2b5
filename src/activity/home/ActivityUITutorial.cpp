#include "activity/home/ActivityUITutorial.h"

#include "activity/home/PuzzleActivityHome.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "shell/home/ThemeSelectorPanel.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

Type ActivityUITutorial::Describe() {
  return Described<ActivityUITutorial>("ActivityUITutorial",
                                       {Field("HandClickObject", &ActivityUITutorial::HandClickObject)});
}

bool ActivityUITutorial::ActivityModeUnlocked() {
  return Player().shamanRank > 4;
}

void ActivityUITutorial::CheckHomeTutorial() {
  auto* switcher = SingletonManager::Get<ThemeSwitcher>();
  bool due = ActivityModeUnlocked() && Player().activityTutorialStep != ActivityTutorialStep::All;
  if (!switcher || !due || !IsBuilt(HomeTheme::Activity)) return;
  Node& made = The<Templates>().Make("activity/HomeTutorial"_template, *switcher->node->Parent());
  made.Get<ActivityUITutorial>()->themes = switcher;
}

const Node* ActivityUITutorial::Target() const {
  if (!themes) return nullptr;
  if (themes->CurrentTheme() == HomeTheme::Activity) {
    auto* home = node->world.FindComponent<PuzzleActivityHome>();
    return home ? home->FirstPuzzleButton() : nullptr;
  }
  for (const ThemeTab* tab : node->world.FindComponents<ThemeTab>()) {
    if (tab->theme == HomeTheme::Activity) return tab->icon->node;
  }
  return nullptr;
}

void ActivityUITutorial::Update() {
  constexpr float fromTheEdge = -112;  // degrees: above the tab it would hide a button
  const Node* target = Target();
  bool shown = target && target->ActiveInTree() && The<BoardLock>().Holders(BoardLock::Touches) == 0;
  HandClickObject->SetActive(shown);
  if (!shown) return;
  HandClickObject->SetWorldPosition(target->WorldPosition());
  bool onTab = themes->CurrentTheme() != HomeTheme::Activity;
  HandClickObject->place.rotation = onTab ? fromTheEdge : 0;
}

}  // namespace tumbro
