// A chest that the player taps open. It hands out its gifts one after another, each in a dialog of its own. They have
// been granted before.
#pragma once
#include <deque>
#include <optional>
#include <string>

#include "hud/results/Congratulation.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/VillageDialog.h"
#include "toolkit/motion/TWEEN.h"

namespace tumbro {

class DialogChestBox final : public VillageDialog {
 public:
  static Type Describe();

  Ref<Node> imgChestClosed, imgChestOpen;
  Ref<Node> OpenChestEffect;
  Ref<Node> tapHint;
  Ref<Label> rankUpTitle;
  Ref<Node> welcome;  // the title and the stump, until the first gift comes
  Vec2 LastPos{0, -390}, UpPointInJump{0, -100}, FirstPos{0, 47.8f};  // of the open chest

  void init(std::deque<Gift>, const std::string& title);

  void OpenChestUp();
  void SetSpeedUp(bool);

  void Created() override;
  void Destroyed() override;
  void Back() override;
  void Update() override;

 private:
  using Step = void (DialogChestBox::*)();

  void Wait();
  void GoDown();
  void OnCompleteGoDown();
  void GoOn();
  void SmallJump();
  void Land();
  void Close();
  float Hurried(Step, float duration);  // makes it the present step; a tap leaves a tenth of it and of what follows
  OnFinish Then(Step);
  void Glide(const char* name, Vec2 to, float seconds, Pattern, float power, Step next);

  std::deque<Gift> gifts;
  Ref<TWEEN> tween;
  Step currentAnimation = nullptr;
  std::optional<bool> speedUp;  // none until the chest has been opened
};

}  // namespace tumbro
