#pragma once
#include "engine/outside/TutorialGameScene.h"
#include "platform/scene/Node.h"
#include "platform/widgets/Button.h"

namespace tumbro {

// The first game's tutorial between its curtains: how to drag, a try, and a last word once a row has gone.
class TutorialCanvas final : public Component {
 public:
  static Type Describe();
  static TutorialCanvas* Open();  // a fresh one, on its first panel

  Ref<Node> pnlTutorial1, pnlTutorial2;
  Ref<Node> pnlTutorialExplanation, pnlTutorialAction;
  Ref<Node> pnlTutorial1TopCurtain, pnlTutorial1BottomCurtain;
  Ref<Node> pnlTutorial1ImgLogo, pnlTutorial1TxtTutorialTop;
  Ref<Button> btnTutorialModalContinue;
  Ref<Node> pnlTutorialEnd;

  void Created() override;
  void ShowTutorial1stStepModal();
  void ShowTutorial1stStep();                  // the player may try
  void ShowTutorial1stStepModalAfterAction();  // he has, and may go on
  void ShowTutorialEndWithCurtainAnimation();
  void ShowTutorialLastMessage();
  void HidePanel();  // ends the tutorial

 private:
  void LetTouchesThrough();
  void PartCurtain(Node& curtain, float way, float seconds, std::function<void()> then = {});

  Ref<Node> firstMove_;  // the demonstration
};

// Asks the canvas in the scene, if there is one.
class TutorialInScene final : public TutorialGameScene {
 public:
  bool IsShown() const override;
  void StopContinueButton() override;
};

// Tips over a game that begins: it waits for the player until they are closed.
class TutorialTips final : public Component {
 public:
  static Type Describe() { return Described<TutorialTips>("TutorialTips", {}); }
  void BecameEnabled() override;
  void BecameDisabled() override;
};

}  // namespace tumbro
