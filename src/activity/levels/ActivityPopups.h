// Opens the popups of the activity mode. Each is open at most once.
#pragma once
#include "activity/PictureLevels.h"
#include "engine/outside/ActivityModePopupManager.h"

namespace tumbro {

void OpenLevelTargetPopup();
void OpenPersuadePopup();
void OpenEnergyNotEnoughPopup();

class ActivityPopups final : public ActivityModePopupManager {
 public:
  void OpenPlus5StepPopup() override;
  void OpenSuccessPopup() override;
  void OpenFailPopup() override;
};

class LevelsOfPictures final : public PictureLevels {
 public:
  void PlayActivityMode() override;
  void OpenPuzzleCollectTipsPopup() override;
};

}  // namespace tumbro
