#include "activity/levels/ActivityGuideDialog.h"

#include "hud/flow/LeaveGame.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "shell/home/ThemeSwitcher.h"

namespace tumbro {

Type ActivityGuideDialog::Describe() {
  return Described<ActivityGuideDialog>("ActivityGuideDialog", {},
                                        {Operation("Confirm", &ActivityGuideDialog::Confirm)}, TypeOf<Dialog>());
}

void ActivityGuideDialog::Confirm() {
  if (isHiding) return;
  if (auto* home = node->world.FindComponent<ThemeSwitcher>()) {
    home->GoToTheme(HomeTheme::Activity);
    return HideAndCleanUp();
  }
  Player().currentActiveTheme = "activity";
  SavePlayer();
  HideAndCleanUp();
  LeaveGame(SceneCommandEnum::LoadHomeScene);
}

}  // namespace tumbro
