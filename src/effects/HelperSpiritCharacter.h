#pragma once
#include <functional>
#include <string>

#include "platform/base/Describe.h"
#include "platform/input/Gestures.h"
#include "platform/motion/Rig.h"
#include "platform/scene/Component.h"
#include "toolkit/dialogs/DialogInfo.h"

namespace tumbro {

class HelperSpirit;

// The old spirit of mist. Flies to the monster, waits there to be asked, and leaves after a while.
class HelperSpiritCharacter final : public Component, public GestureListener {
 public:
  static constexpr Vec2 stay = {4.91f, 11.76f};  // where he waits

  static Type Describe();

  Ref<Rig> figure;
  float towardsShamanMovementDuration = 2;
  float leavingDuration = 1.5f;
  float verticalSpeed = 2;
  float amplitude = .1f;
  float timer = 600;  // seconds until he goes
  Ref<HelperSpirit> helperSpiritManager;

  void ShowPopUp();  // his speech bubble, as soon as the board rests
  void HidePopUp();
  // In the bubble, if one is open; `notHeard` when that closes.
  bool Say(std::string text, std::function<void()> notHeard);
  void StunMonster(std::function<void()> struck);
  void LeaveScene();
  bool IsLeaving() const { return isTimerDone_; }

  void Created() override;
  void Update() override;
  void Tapped(const Pointer&) override { ShowPopUp(); }

 private:
  void Arrive();
  void OpenPopUp();
  float OnHisSide(float x) const;
  void SendBolt(Vec2 eye, std::function<void()> arrived);

  Ref<DialogInfo> pnlWatchAdProposal_;
  bool wantsToSpeak_ = false;
  bool isTimerDone_ = false;
  float side_ = 1;  // -1: at the monster's left eye, and mirrored
};

}  // namespace tumbro
