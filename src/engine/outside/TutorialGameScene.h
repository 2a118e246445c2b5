// The first tutorial's overlay.
#pragma once
namespace tumbro {

class TutorialGameScene {
 public:
  virtual ~TutorialGameScene() = default;

  virtual bool IsShown() const { return false; }
  virtual void StopContinueButton() {}  // ends the tweens of btnTutorialModalContinue
};

}  // namespace tumbro
