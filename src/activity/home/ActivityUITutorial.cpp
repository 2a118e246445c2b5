/*
 * Leads a hand over the home screen to the next thing the player should touch. The static check
 * runs for each loaded scene and makes the guide from its template beside the theme switcher,
 * handing it that switcher. From then on each update asks for a target anew, moves the hand there
 * and tells the Guide on the same node whether it is wanted, so the hand follows when the player
 * changes tabs.
 */
#include "activity/home/ActivityUITutorial.h"

#include "activity/home/PuzzleActivityHome.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/paint/Mirroring.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "shell/home/ThemeSelectorPanel.h"
#include "toolkit/dialogs/Guide.h"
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
  // A scene without a theme switcher gets no guide.
  if (!switcher || !due || !IsBuilt(HomeTheme::Activity)) return;
  Node& made = The<Templates>().Make("activity/HomeTutorial"_template, *switcher->node->Parent());
  made.Get<ActivityUITutorial>()->themes = switcher;
}

// Null means nothing to point at just now, as while the first picture loads; the guide stays and
// asks again.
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
  const Node* target = Target();
  bool wanted = target && target->ActiveInTree();
  if (wanted) HandClickObject->SetWorldPosition(target->WorldPosition());
  // Upright it would hide the buttons above the tab, and from the other side its rosette.
  bool liesOnTheBar = themes && themes->CurrentTheme() != HomeTheme::Activity;
  // The sign turns the hand round where the layout is mirrored.
  float side = Mirroring::Sign(*HandClickObject);
  HandClickObject->place.rotation = liesOnTheBar ? -58 * side : 0;
  HandClickObject->place.scale = liesOnTheBar ? Vec2{-.6f * side, .6f} : Vec2{side, 1};
  node->Get<Guide>()->Want(wanted);
}

}  // namespace tumbro
