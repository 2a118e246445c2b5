// The pop-ups of activity levels.
#pragma once
namespace tumbro {

class ActivityModePopupManager {
 public:
  virtual ~ActivityModePopupManager() = default;

  virtual void OpenPlus5StepPopup() {}
  virtual void OpenSuccessPopup() {}
  virtual void OpenFailPopup() {}
};

}  // namespace tumbro
