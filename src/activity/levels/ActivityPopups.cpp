/*
 * Pushes the popups of the activity mode by their templates, unless one of the same class is
 * already in the world. Running out of steps and failing also change the stake of the game, and
 * they do so before the check, even if the popup is open already.
 */
#include "activity/levels/ActivityPopups.h"

#include "activity/levels/EnergyPopups.h"
#include "activity/levels/LevelTargetPopup.h"
#include "activity/levels/PlayActivityMode.h"
#include "activity/levels/ResultPopups.h"
#include "activity/levels/StepPopups.h"
#include "engine/state/GameStake.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {
namespace {

// The class has to be the one that the template holds, else the search doesn't find the open popup
// and a second one is pushed.
template <class Popup>
void OpenOnce(const char* path) {
  if (!The<World>().FindComponent<Popup>()) UILoader::Instance().PushDialog(path);
}

}  // namespace

void OpenLevelTargetPopup() {
  OpenOnce<LevelTargetPopup>("activity/LevelTargetPopup"_template);
}

void OpenPersuadePopup() {
  OpenOnce<PersuadePopup>("activity/PersuadePopup"_template);
}

void OpenEnergyNotEnoughPopup() {
  OpenOnce<EnergyNotEnoughPopup>("activity/EnergyNotEnoughPopup"_template);
}

void ActivityPopups::OpenPlus5StepPopup() {
  The<GameStake>().RunOut();
  OpenOnce<Plus5StepPopup>("activity/Plus5StepPopup"_template);
}

void ActivityPopups::OpenSuccessPopup() {
  OpenOnce<SuccessPopup>("activity/SuccessPopup"_template);
}

void ActivityPopups::OpenFailPopup() {
  The<GameStake>().Spend();
  OpenOnce<FailPopup>("activity/FailPopup"_template);
}

void LevelsOfPictures::PlayActivityMode() {
  // Only a look at the energy. The unit is taken later, when the popup with the level's goals is
  // confirmed.
  if (Player().NumEnergy() < 1) return OpenEnergyNotEnoughPopup();
  // Without the namespace the name would mean this method, which takes no argument.
  tumbro::PlayActivityMode(DORevora::LevelPlayingSource::HomePage);
}

void LevelsOfPictures::OpenPuzzleCollectTipsPopup() {
  OpenOnce<PuzzleCollectTipsPopup>("activity/PuzzleCollectTipsPopup"_template);
}

}  // namespace tumbro
