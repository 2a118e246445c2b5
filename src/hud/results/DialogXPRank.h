// What a game has earned for the shaman's rank: fills the ring, shows a new rank, and flies the badge to the panel's
// own. A tap hurries the step that runs.
#pragma once
#include <cstdint>
#include <memory>

#include "platform/paint/Groups.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"
#include "toolkit/motion/TWEEN.h"

namespace tumbro {

class DialogXPRank final : public Dialog {
 public:
  static Type Describe();

  Ref<Image> progressBar;
  Ref<Label> rankText;
  Ref<Node> rankObj;
  Ref<Node> rankUpEffect1, rankUpEffect2;
  Ref<Label> txtXpEarned;
  Ref<FadeGroup> night;  // for a new rank
  Ref<FadeGroup> joy;    // over it
  Ref<FadeGroup> dusk;   // first: leaves the score in the light
  Ref<FadeGroup> lift;   // holds the ring below the score, and takes it up when the night has come

  bool moreFollows = false;  // in the dark: it doesn't become light in between

  void init(int32_t oldRank, int32_t oldXP, int32_t newRank, int32_t newXP, int32_t increment);
  void SetSpeedUp(bool);
  void Back() override { SetSpeedUp(true); }

  void Created() override;
  void Update() override;

 private:
  using Step = void (DialogXPRank::*)();

  void Act0();  // waits
  void Act1();  // fills the ring to the end, if the rank is new
  void Act2();  // the new rank
  void Act3();  // the experience rises
  void Act4();  // and is gone
  void Act5();  // fills the ring anew
  void Act6();  // the same rank: experience and ring together
  void Act7();
  void Act8();   // waits
  void Act9();   // the badge flies off
  void Act10();  // ends

  bool Enter(Step);  // true: the step runs already and shall hurry
  float Remaining(int track) const;
  OnFinish Then(Step);
  void Wait(float time, Step next);
  void Fill(float start, float end, float duration, Step next);
  std::shared_ptr<TWEEN_NODE> Filling(float start, float end, float duration, OnFinish = {});
  // Place and alpha of the "+N"
  std::shared_ptr<TWEEN_NODE> Rising(Vec3 start, float duration, OnFinish);
  Vec3 ShowEarned();
  Vec3 EarnedNow() const;
  void DropEarned();

  Ref<TWEEN> tween;
  Step currentAnimation = nullptr;
  int32_t oldRank = 0, newRank = 0, newXP = 0;
  float oldFill = 0, newFill = 0;
  bool speedUp = false;
};

}  // namespace tumbro
