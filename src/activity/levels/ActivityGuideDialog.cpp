/*
 * Invites the player to the jigsaw activity, with another text for those who have won a piece or
 * finished a picture, and takes them there when they confirm.
 */
#include "activity/levels/ActivityGuideDialog.h"

#include <algorithm>

#include "hud/flow/LeaveGame.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "shell/home/ThemeSwitcher.h"

namespace tumbro {

Type ActivityGuideDialog::Describe() {
  return Described<ActivityGuideDialog>("ActivityGuideDialog", {Field("message", &ActivityGuideDialog::message)},
                                        {Operation("Confirm", &ActivityGuideDialog::Confirm)}, TypeOf<Dialog>());
}

void ActivityGuideDialog::Created() {
  const auto& pictures = Player().puzzleSaveDatas;
  // Both the list and each entry may be absent, so both are tested before use.
  bool knows = pictures && std::ranges::any_of(*pictures, [](auto& picture) {
                 return picture && (picture->isCompleted || picture->unlockedPieceNum > 0);
               });
  if (knows) message->key = "txt_ActivityGuideAgain";
}

void ActivityGuideDialog::Confirm() {
  // A second press while the dialog closes must not leave the game twice.
  if (isHiding) return;
  if (auto* home = node->world.FindComponent<ThemeSwitcher>()) {
    home->GoToTheme(HomeTheme::Activity);
    return HideAndCleanUp();
  }
  // With no home scene to switch directly, the theme goes into the player's record, and is saved
  // before LeaveGame changes the scene.
  Player().currentActiveTheme = "activity";
  SavePlayer();
  HideAndCleanUp();
  LeaveGame(SceneCommandEnum::LoadHomeScene);
}

}  // namespace tumbro
